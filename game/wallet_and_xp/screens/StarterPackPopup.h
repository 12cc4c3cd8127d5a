#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/payment/ProductCashItem.h"
#include "game/gameContent/EventList.h"
#include "game/ui/panel/Panel.h"

namespace wallet_and_xp {

/// Advertises a deposit: the starter offer while it runs, else the product that it was given. With nothing to offer,
/// and when the offer's time is up, it goes by itself.
class StarterPackPopup : public Panel {
public:
    /// False when the player goes on to deposit; true whenever it is hidden.
    static inline Global<Event<bool>> OnHideAction;
    static inline Global<Event<bool>> OnCloseClickEvent;

    Ref<Label> title, timerText, bonusText, subBonusText, buttonBonusText, buttonDepositText;
    Ref<SceneObject> mainPanel;
    Ref<Animator> anim;
    Ref<SceneObject> timerHolder, dividerBar, coinProp;
    /// A sale whose title is one digit has that picture in its place.
    std::vector<std::shared_ptr<Sprite>> titleDynamicSprites;
    std::shared_ptr<Sprite> starterSprite, staticSprite;
    Ref<Image> titleImage;

    void Initialize(const ProductCashItem& cashItem);
    void Show() override;
    void Hide() override;
    void DepositPressed();
    /// Only tells of it.
    void CancelPressed();
    /// Leaves the stack of panels.
    void Dismiss();

    void OnCreated() override;

private:
    void ShowStarterOffer();
    void ShowOtherOffer();
    void ShowTitle(const std::string& text, std::shared_ptr<Sprite> picture);
    void ShowDepositButton();
    /// None for an offer that doesn't end.
    std::optional<int64_t> EndTime() const;
    void Report(const char* type, const char* value, const Text& trigger) const;

    std::optional<ProductCashItem> productItem_;
    std::shared_ptr<gameContent::SaleEvent> saleEvent_;
    std::string packType_;
    Vec2 bonusPlace_{0, 0}, depositPlace_{0, 0};
    Running timer_;
};

}
