/*
 * Lifts the soft limit on descriptors to the hard one; on failure it stays.
 */
#include "engine/device/FileHandles.h"

#include <sys/resource.h>

namespace engine {

void RaiseFileHandleLimit() {
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

}
