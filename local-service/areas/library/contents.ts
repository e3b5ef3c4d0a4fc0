// Adds sample files and projects to a new user's library, if a test option asks for them.

import { readNumber } from '../../core/read';
import type { Area, Service } from '../../core/service';
import { gallery } from '../../records/gallery';
import { addNumberedPictures, addSampleFiles, addSampleProjects } from '../../records/librarySamples';

/**
 * Serves both the sample account and new test users who ask for a filled library.
 */
function fill(service: Service, userId: string) {
  addSampleFiles(service, userId);
  addSampleProjects(service, userId);
}

const contents: Area = (_app, service) => {
  service.docs.describeTestUserOption('library: true', 'sample files and three projects in the library');
  service.docs.describeTestUserOption('libraryPictures: 5000', '5000 numbered pictures in the library');
  service.docs.describeTestUserOption('storageLimit: 1000', 'the size of the library’s storage, in bytes');

  service.addSampleData(({ id }) => fill(service, id));
  service.onNewUser(({ id }, options) => {
    // Only the value true counts, so other users start with an empty library.
    if (options.library === true) fill(service, id);
    // Without the option the number is 0. It doesn't depend on `library`, so a test can have the
    // pictures alone.
    addNumberedPictures(service, id, readNumber(options.libraryPictures, 0));
    const library = gallery(service).libraryOf(id);
    // Writes into the user's own library record, which keeps its usual limit if the option is
    // missing.
    library.limitBytes = readNumber(options.storageLimit, library.limitBytes);
  });
};

export default contents;
