/*
 * Slides a card of text in from the right, and out again to the left, as the base of popups that
 * only supply the words. Show activates the object, lets the derived class fill in its text
 * through InitializeData() and starts the slide. Hide slides the card out, and at the end of that
 * runs the callback given to Show and deactivates the object. Both keep their movement in slide_
 * and kill the one before, so two slides never pull at the card together.
 */
#include "game/inventory/champ/recruit/RecruitmentBaseInfoPopup.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/text/StringExtensions.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/ui/build/Build.h"

namespace character {

SceneObject& RecruitmentBaseInfoPopup::MakeRoot(SceneObject& parent) {
    SceneObject& root = Stretch(MakeWidget<Rect>("RecruitInfo", parent)->Owner());
    root.SetActive(false);
    return root;
}

void RecruitmentBaseInfoPopup::Build(SceneObject& root) {
    SceneObject& card = FitHeight(Column(root, {.gap = 16, .inset = 28, .color = Tone::Card()}));
    Pin(card, Vec2(0.5f), {680, 0});
    popupRoot = card.Get<Rect>();
    SceneObject& header = Row(card);
    titleText = Grow(WriteLine(header, "", Large, Tone::Gold()));
    closeButton = SignButton(header, "×", Tone::Quiet());
    descriptionText = Write(card, "", Normal);
}

void RecruitmentBaseInfoPopup::OnCreated() { closeButton->onClick.Add(this, &RecruitmentBaseInfoPopup::Hide); }
void RecruitmentBaseInfoPopup::OnEnabled() { DeviceBackManager::RegisterListener(Ref(this)); }
void RecruitmentBaseInfoPopup::OnDisabled() { DeviceBackManager::UnregisterListener(Ref(this)); }

// The width of the whole popup, which takes a centred card out of sight: at a width of 1080 the
// card of 680 starts 400 beyond the edge.
float RecruitmentBaseInfoPopup::Away() const { return Get<Rect>()->Size().x; }

void RecruitmentBaseInfoPopup::Show(std::function<void()> onHide) {
    Owner().SetActive(true);
    InitializeData();
    onHide_ = std::move(onHide);
    slide_.Kill();
    popupRoot->anchoredPosition = {Away(), 0};
    slide_ = Tween::MoveAnchored(popupRoot, {0, 0}, tweenDuration).Ease(Ease::InOutSine);
}

void RecruitmentBaseInfoPopup::Hide() {
    slide_.Kill();
    slide_ = Tween::MoveAnchored(popupRoot, {-Away(), 0}, tweenDuration)
                 .Ease(Ease::InOutSine)
                 .OnComplete(WhileAlive(this, [this] {
                     // Taken out of the member before it runs, so that it can't run a second time.
                     // The popup is still active at that moment.
                     if (auto onHide = std::exchange(onHide_, nullptr)) onHide();
                     Owner().SetActive(false);
                 }));
}

void RecruitmentBaseInfoPopup::InitializeData(const std::string& title, const std::string& description) {
    titleText->text = title;
    descriptionText->text = description;
    // The report gets the words without the tags that the label needs, once for each Show.
    CharacterInfoBi().SendRecruitInfoPopUpBi(StripTags(description));
}

}
