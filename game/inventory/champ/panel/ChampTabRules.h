#pragma once

#include <string>

#include "game/Namespaces.h"

namespace character {

struct CharacterModelInfoData;

/// Which tabs of his screen are open to a champ. One of the first generation may be kept for somebody else: only the
/// one who keeps him may sell him.
struct ChampTabRules {
    /// One that every player begins with. Events ask for him, so he stays.
    static bool IsStarter(const CharacterModelInfoData& champ);
    static bool CanSell(const CharacterModelInfoData& champ, const std::string& userId);
    static bool CanScrap(const CharacterModelInfoData& champ);
    static bool CanRecruit(const CharacterModelInfoData& champ);
};

}
