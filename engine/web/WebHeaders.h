#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// Header fields in the order in which they were set. Names are compared without regard to case.
class WebHeaders {
public:
    using Field = std::pair<std::string, std::string>;

    WebHeaders() = default;
    WebHeaders(std::initializer_list<Field> fields);

    /// Replaces an earlier field of the same name in its place.
    void Set(std::string_view name, std::string_view value);
    /// Keeps earlier fields of the same name, as answers may repeat one.
    void Add(std::string_view name, std::string_view value);
    void Remove(std::string_view name);

    /// The first value of that name; none when absent.
    const std::string* Find(std::string_view name) const;

    auto begin() const { return fields_.begin(); }
    auto end() const { return fields_.end(); }

private:
    std::vector<Field> fields_;
};

}
