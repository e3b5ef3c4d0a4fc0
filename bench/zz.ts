/*
 * Compares how several static builds start, each time in a fresh Chromium, and prints the median
 * and the lowest times. The first argument is the number of rounds, the rest are the directories;
 * a round visits them in turn, so that a slow spell of the machine doesn't hit just one.
 */
import { chromium } from '/work/main/node_modules/@playwright/test';
import { startLocalService } from '/work/main/scripts/lib/localService.mjs';
async function main(){
 const dirs=process.argv.slice(3);const ss=[];for(const d of dirs)ss.push(await startLocalService({static:d}));
 const res=dirs.map(()=>[] as number[][]);
 for(let i=0;i<+process.argv[2];i++)for(let k=0;k<dirs.length;k++){
 const b=await chromium.launch({executablePath:'/usr/bin/chromium'});const p=await b.newPage({viewport:{width:412,height:915},reducedMotion:'reduce'});
 const c=await p.context().newCDPSession(p); await c.send('Performance.enable',{timeDomain:'threadTicks'} as any);
 await p.goto(ss[k].origin+'/',{waitUntil:'commit'}); await (/bare/.test(dirs[k])?p.getByText('Ready'):p.getByRole('button',{name:/^Get started/})).waitFor();
 const t=await p.evaluate(()=>performance.now());
 const m=Object.fromEntries((await c.send('Performance.getMetrics')).metrics.map((x:any)=>[x.name,x.value]));
 // The metrics come in seconds, so they are multiplied by 1000 to match `t`. The printout reads
 // these four by position.
 res[k].push([t,m.TaskDuration*1000,m.ScriptDuration*1000,m.LayoutDuration*1000+m.RecalcStyleDuration*1000]); await b.close();}
 for(const s of ss)s.stop();
 const med=(v:number[])=>v.sort((a,b)=>a-b)[Math.floor(v.length/2)].toFixed(0).padStart(6);const mn=(v:number[])=>Math.min(...v).toFixed(0).padStart(6);
 dirs.forEach((d,k)=>console.log(d.padEnd(20),'wall/cpu/script/style median',[0,1,2,3].map(j=>med(res[k].map(r=>r[j]))).join(''),' min',[0,1,2,3].map(j=>mn(res[k].map(r=>r[j]))).join('')));
}
main();
