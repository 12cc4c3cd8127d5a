#pragma once

#include <string_view>

namespace engine {

/// The name of T as written in the code, without its namespaces; also for a type that is only declared.
template <class T>
constexpr std::string_view TypeName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    name = name.substr(0, name.rfind(']'));
    size_t plain = name.substr(0, name.find('<')).rfind("::");
    return plain == std::string_view::npos ? name : name.substr(plain + 2);
}

}
