/*
 * Declares the card and the state it keeps from one champ to the next. The widgets are created
 * once by Fill, which stores them in the public members; Initialize needs them and can then be
 * called again for each new champ. It chooses the revealed or the locked view, and the private
 * methods write into the widgets. The completion event is static, so a listener hears of the
 * countdowns of all cards.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/CharacterStat.h"
#include "game/character/ItemList.h"
#include "game/character/model/NFTPropertiesConfig.h"

namespace character {
class NFTProperties;
}
namespace profile {
class OthersProfilePicUpdater;
}

namespace inventory {

/// The card of one champ in the token wallet. Until the champ is revealed it counts down to that.
class CharacterItem : public Component {
public:
    static constexpr const char *AGGRO = "Aggro", *WELL_ROUNDED = "Well Rounded";
    /// A countdown is over.
    static inline Global<Event<>> OnTimerCompleteAction;

    bool isRevealed = false;
    Ref<Label> m_id, m_name, m_type, m_gen, m_skillType, m_timer, m_propertyText;
    // Three of these differ from their captions: m_agility shows Mobility, m_rally shows Power and
    // m_shotmaker shows Crit.
    Ref<Label> m_stamina, m_agility, m_accuracy, m_rally, m_shotmaker;
    Ref<SceneObject> m_revealSceneObject, m_nonRevealSceneObject, m_Revealing, m_RevealingSoon, m_genType;
    Ref<HorizontalLayout> m_idPanelLayoutGroup;
    Ref<Image> m_idPanel, m_genPanel, m_categoryPanel, m_bgImage, m_topPropertyImage, m_bottomPropertyImage;
    character::NFTPropertiesConfig m_nftConfig;
    Ref<profile::OthersProfilePicUpdater> charImage;
    std::vector<Ref<character::NFTProperties>> m_nftProperties;

    /// Builds it into an item of a list.
    static void Fill(SceneObject& item);

    void Initialize(const character::Item& champ);
    const std::string& GetId() const { return id_; }
    /// Champs aren't sorted into categories.
    character::NFTCategory GetCategory() const { return character::NFTCategory::None; }

private:
    void ShowRevealState(const character::Item& champ);
    void ShowNonRevealState(std::optional<int64_t> revealTime);
    void ShowLocked(bool isLocked);
    void ApplySettings(character::NFTCategory category);
    void SetProperties(const character::Item& champ);
    void ShowRevealingSoon(bool isSoon);
    Routine CountDown(int64_t revealTime);

    std::string id_;
    // Replaced on each Initialize, before the methods that show the card read it.
    std::vector<character::CharacterStat> stats_;
    // The countdown of the current champ. Initialize stops it before it may start another, so a
    // card has one at most.
    Running timeRoutine_;
};

}
