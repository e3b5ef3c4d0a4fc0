package app.marrowtide.mobile;

import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.IntentFilter;
import android.media.AudioDeviceInfo;
import android.media.AudioManager;
import android.os.Build;
import com.facebook.react.ReactPackage;
import com.facebook.react.bridge.NativeModule;
import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.bridge.ReactContextBaseJavaModule;
import com.facebook.react.bridge.ReactMethod;
import com.facebook.react.uimanager.ViewManager;
import java.util.Collections;
import java.util.List;

/**
 * Lets the app play a call's sound through connected headphones. expo-audio turns the speakerphone on whenever the app
 * sets an audio mode, and Android then uses that instead of the headphones. The package only turns it off again if the
 * app chooses the earpiece.
 */
public class HeadphonesPackage implements ReactPackage {
  @Override
  public List<NativeModule> createNativeModules(ReactApplicationContext context) {
    return Collections.<NativeModule>singletonList(new Headphones(context));
  }

  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.<ViewManager>emptyList();
  }

  public static class Headphones extends ReactContextBaseJavaModule {
    /** Android calls this when the headphones are unplugged, just before the sound moves to the loudspeaker. */
    private final BroadcastReceiver unplugged =
        new BroadcastReceiver() {
          @Override
          public void onReceive(Context context, Intent intent) {
            getReactApplicationContext().emitDeviceEvent("headphonesUnplugged");
          }
        };

    Headphones(ReactApplicationContext context) {
      super(context);
    }

    @Override
    public void initialize() {
      IntentFilter filter = new IntentFilter(AudioManager.ACTION_AUDIO_BECOMING_NOISY);
      getReactApplicationContext().registerReceiver(unplugged, filter);
    }

    @Override
    public void invalidate() {
      getReactApplicationContext().unregisterReceiver(unplugged);
    }

    @Override
    public String getName() {
      return "Headphones";
    }

    @ReactMethod
    public void takeCall() {
      AudioManager audio =
          (AudioManager) getReactApplicationContext().getSystemService(Context.AUDIO_SERVICE);
      audio.setSpeakerphoneOn(false);
      if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return;
      // Android only uses these devices for calls if an app chooses them.
      for (AudioDeviceInfo device : audio.getAvailableCommunicationDevices()) {
        int type = device.getType();
        if (type == AudioDeviceInfo.TYPE_BLE_HEADSET || type == AudioDeviceInfo.TYPE_HEARING_AID) {
          audio.setCommunicationDevice(device);
        }
      }
    }
  }
}
