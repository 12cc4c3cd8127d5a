#pragma once

#include <string>

#include "game/bi/BiEvent.h"
#include "game/character/ItemList.h"

namespace character {

/// What the player sees and does on a champ's screen. Empty texts are left out, but for type, trigger and section.
struct ChampAction {
    std::string type, value = {}, context = {}, triggerSource = {}, section = {};
    Item champ;
    std::string message = {}, rewardsJson = {}, eventId = {};
};

/// The analytics events of the champ's screens. Each also says whether the player plays with that champ.
class CharacterInfoBi : public BiEvent {
public:
    CharacterInfoBi();

    void SendCharacterInfoBi(const ChampAction& action);
    void SendRecruitmentInfoBi(const std::string& eventType, const std::string& triggerSource,
                               const std::string& sectionName, const Item& champ, bool isActive);
    void SendRecruitmentSuccessViewOpenBi(const std::string& triggerSource, const std::string& sectionName,
                                          const Item& champ, bool isActive);
    void SendRecruitPassInfoClickBi(const Item& champ, bool isActive);
    void SendRecruitInfoPopUpBi(const std::string& popUpContext);

    /// For events of other screens.
    static StrParams GetNftBiStringDictionary(const Item& champ);
    /// Texts 10 to 17 and 23.
    static StrParams GetCommonCharacterInfoStringBi(const Item& champ, bool isActive);
    /// Numbers 0 to 2 and 13.
    static FloatParams GetCommonCharacterInfoFloatBi(const Item& champ);
};

}
