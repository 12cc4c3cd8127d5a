#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/render/Texture.h"

namespace engine {

/// Numbers, colours and textures under the names by which a shader reads them.
class ShaderValues {
public:
    using Value = std::variant<float, Vec4, Color, std::shared_ptr<Texture>, std::vector<float>>;

    bool Has(std::string_view name) const { return Find(name); }
    /// `otherwise` when nothing of this type was set.
    template <class T>
    T Get(std::string_view name, T otherwise = {}) const {
        const Value* value = Find(name);
        const T* typed = value ? std::get_if<T>(value) : nullptr;
        return typed ? *typed : otherwise;
    }
    void Set(std::string name, Value value) { values_[std::move(name)] = std::move(value); }
    void Set(std::string name, float value) { values_[std::move(name)] = value; }

private:
    const Value* Find(std::string_view name) const;
    std::map<std::string, Value, std::less<>> values_;
};

}
