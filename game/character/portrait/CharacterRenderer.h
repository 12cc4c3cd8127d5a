#pragma once

#include <functional>
#include <string>

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

/// Has portraits of champs made, one after the other, and keeps them as files.
class CharacterRenderer {
public:
    /// Makes the studio known to the app, and has a champ portrayed anew whenever its gear changes.
    static void Register();

    /// Sets the file's full path, and says whether it is there.
    static bool TryGetRenderUrl(const CharacterModelInfoData& champ, std::string& url, bool useTransparentImage);
    /// Unless it is forced, nothing happens for a champ that has a portrait, and no callback comes. For one that can't
    /// be shown it does.
    static void RenderCharacter(const Item& champ, bool forceUpdate, std::function<void()> onComplete = nullptr);
    /// By the record's `id`.
    static void ClearCharacterRender(const std::string& characterId);
    static void RenderNext();

    /// The same champ's portrait as the loser of a match; the same one when there is none.
    static std::string BeatenUrl(const std::string& url);
    static constexpr const char* BeatenFolder = "Beaten/";

    /// In the app's data folder.
    static std::string FileOf(const CharacterModelInfoData& champ, bool useTransparentImage = false);
};

}
