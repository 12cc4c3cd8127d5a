#pragma once
// Lets a record hold a sprite: in JSON it is its name in content/pictures.json, and an empty name is none.

#include <memory>

#include "engine/data/JsonType.h"
#include "engine/render/Sprite.h"

template <>
struct engine::JsonTypeOf<std::shared_ptr<engine::Sprite>> {
    using Held = std::shared_ptr<Sprite>;

    static void Read(void* value, const Json& json) {
        auto name = FromJson<std::string>(json);
        *static_cast<Held*>(value) = name.empty() ? nullptr : std::make_shared<Sprite>(name);
    }
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        const Held& sprite = *static_cast<const Held*>(value);
        std::string name = sprite ? sprite->name : "";
        JsonTypeOf<std::string>::value.write(&name, writer, options);
    }
    static constexpr JsonType value{Read, Write};
};
