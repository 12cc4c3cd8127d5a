/*
 * Looks up packaged pictures and texts by name.
 */
#include "game/core/content/BuiltIn.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace core {

namespace {

// Without the table this is an empty Json, so every picture is null.
Global<Json> pictures{[] { return BuiltIn::Table<Json>("pictures").value_or(Json()); }};

}

std::shared_ptr<Sprite> BuiltIn::Picture(const std::string& name) {
    return std::as_const(*pictures)[name].IsText() ? std::make_shared<Sprite>(name) : nullptr;
}

std::optional<std::string> BuiltIn::Text(const std::string& name) {
    // The .txt file wins when both exist.
    auto text = Packaged().ReadText(name + ".txt");
    return text ? text : Packaged().ReadText(name + ".json");
}

}
