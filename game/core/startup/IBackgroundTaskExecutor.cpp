/*
 * Derives a task's name from its runtime type, so a subclass gets a fitting name without
 * overriding anything.
 */
#include "game/core/startup/IBackgroundTaskExecutor.h"

#include <cxxabi.h>

namespace splash {

std::string IBackgroundTaskExecutor::Name() const {
    const char* mangled = typeid(*this).name();
    // The demangled text is allocated with malloc, hence free as the deleter. On failure the
    // pointer is null and the mangled name is used.
    std::unique_ptr<char, decltype(&std::free)> full(abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr),
                                                     &std::free);
    std::string name = full ? full.get() : mangled;
    // Cuts off the namespaces: in "splash::AudioLoaderTask" the last colon is at 7, so the name
    // starts at 8. Without a colon, npos + 1 wraps to 0 and the whole name stays.
    return name.substr(name.rfind(':') + 1);
}

}
