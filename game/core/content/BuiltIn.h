#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Json.h"
#include "engine/data/Record.h"
#include "engine/render/Sprite.h"
#include "game/Namespaces.h"

namespace core {

/// What ships with the app, by name and at once. What isn't there is none, and nothing is logged.
class BuiltIn {
public:
    /// One that content/pictures.json lists.
    static std::shared_ptr<Sprite> Picture(const std::string& name);
    /// content/NAME.txt or content/NAME.json.
    static std::optional<std::string> Text(const std::string& name);
    /// The same read as a record or list. One that can't be read throws.
    template <class T>
    static std::optional<T> Table(const std::string& name) {
        auto text = Text(name);
        return text ? std::optional(FromJson<T>(*text)) : std::nullopt;
    }
    /// A table that all share, read when it is first asked for; null when it isn't there. Each type has one table.
    template <class T>
    static const std::shared_ptr<T>& Shared(const std::string& name) {
        static Global<std::optional<std::shared_ptr<T>>> shared;
        if (!*shared) shared = Table<std::shared_ptr<T>>(name).value_or(nullptr);
        return **shared;
    }
};

}
