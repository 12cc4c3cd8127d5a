/*
 * Lays out the parts that all rows share, then fills them per drop, with name and picture supplied
 * by the derived class.
 */
#include "game/shop/popups/drops/ShopPossibleLootBoxDropRewardInfoBase.h"

#include "game/ui/build/Build.h"

namespace shop {

void ShopPossibleLootBoxDropRewardInfoBase::Fill(SceneObject& row) {
    SceneObject& frame = FixSize(Row(row, {.color = Tone::Card(), .align = Align::Center}), Vec2(92));
    pictureGround = frame.Get<Image>();
    pictureGround->catchesTouches = false;
    imageToLoad = Icon(frame, "", 76);
    texts = &Share(Column(row, {.gap = 8}));
    nameText = Write(*texts, "");
    probabilityText = Write(row, "", Large, Tone::Gold());
}

void ShopPossibleLootBoxDropRewardInfoBase::Initialize(const LootBoxDropsInfo& drop) {
    nameText->text = NameOf(drop);
    // The chance is in percent already, so it is not multiplied.
    probabilityText->text = ToText(drop.Probability) + "%";
    LoadImage(drop);
}

}
