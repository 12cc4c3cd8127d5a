/*
 * Recognises web addresses by their scheme prefix, in any case.
 */
#include "engine/web/WebRequest.h"

#include "engine/text/Strings.h"

namespace engine {

bool IsWebAddress(std::string_view url) {
    return StartsWithIgnoreCase(url, "http://") || StartsWithIgnoreCase(url, "https://");
}

}
