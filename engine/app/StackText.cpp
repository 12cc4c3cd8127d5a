#include "engine/app/StackText.h"

#include <execinfo.h>

#include <cstdlib>

namespace engine {

std::string StackText() {
    void* frames[16];
    int count = backtrace(frames, 16);
    char** names = backtrace_symbols(frames, count);
    std::string text;
    for (int i = 2; names && i < count; ++i) text.append(names[i]).append("\n");
    std::free(names);
    return text;
}

}
