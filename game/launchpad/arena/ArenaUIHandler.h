#pragma once

#include "engine/ui/PointerEvent.h"
#include "engine/ui/Scrollbar.h"
#include "game/challenges/SeasonRewardTypes.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/launchpad/arena/GalleryLayout.h"
#include "game/launchpad/pagination/PaginationManager.h"

namespace engine {
class TouchArea;
}
namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

struct ArenaCardData;
class ArenaFlowCordinator;
class ArenaItemView;

enum class IndicatorType { None, Slider, Scrollbar, Pagination };
enum class LevelTitleFormat { None, Number, NumberAndCount, LevelName };

/// The arena's cards side by side, to drag, tap and page through. Its object needs a `TouchArea`. Cards and settings
/// count as they are when it starts.
class ArenaUIHandler : public Component,
                       public GallerySettings,
                       public IPagedGallery,
                       public IDeviceBackListener,
                       public IDrag {
public:
    using SharedEvent = std::shared_ptr<gameContent::BattleEvent>;

    std::vector<Ref<ArenaItemView>> items;
    /// The strip, the cards' parent within it, and the card that is copied.
    Ref<SceneObject> galleryChild, itemsContainer, itemTemplate;
    int start_level = 0;
    /// The highest card, as a part of the screen.
    float HScaleLimit = 0.7f;

    // What the cards look like.
    std::shared_ptr<Material> grayScaleMaterial;
    bool hasColorTransition = false, linearColor = false;
    Color transitionColorStart, transitionColorEnd;
    std::vector<challenges::SeasonRewardTypes> seasonRewardTypes;

    // What follows the position.
    IndicatorType indicatorType = IndicatorType::None;
    Ref<Slider> slider;
    Ref<Scrollbar> scrollbar;
    Ref<PaginationManager> pagination;
    LevelTitleFormat levelTitleFormat = LevelTitleFormat::None;
    Ref<Label> txtLevelTitle;
    Ref<SceneObject> leftArrowImage, rightArrowImage;

    // What a finger does.
    bool isScrollable = true, snapItems = true, navigateToClickedItems = true, freeSwipeColliderSize = false;
    /// In pixels: a touch that moves less is a tap.
    float moveThreshold = 0.05f;
    /// The frames that a scroll takes.
    float normalAnimateSpeed = 30;
    std::string audioClipName = "Generic_Button";
    /// While it is active the back key is left alone.
    Ref<Component> fueHandler;

    // For the flow and the cards.

    void AddItem(SharedEvent battleEvent, std::shared_ptr<ArenaCardData> data, int index);
    void UpdateItem(std::shared_ptr<ArenaCardData> data);
    /// Fits the cards to the screen, once.
    void StretchItems();
    void SetManager(Ref<ArenaFlowCordinator> manager);
    /// Of the first card that is open and not paid in the token; -1 without one.
    int FindAndGetFueMatchID() const;
    int GetFueMatchID() const { return fueArenaMatchID_; }
    void SetCollider(bool enable);
    SharedEvent GetBattleEventForAcademy(int index) const;
    /// Null without cards.
    SharedEvent CenterEvent() const;
    void OnEventClicked(SharedEvent battleEvent);

    /// Null for a kind without a picture.
    const challenges::SeasonRewardTypes* getSeasonRewardType(gameContent::RewardType rewardType,
                                                             const Text& currencyType) const;
    std::shared_ptr<Sprite> getSprite(gameContent::RewardType rewardType, const Text& currencyType) const;
    /// What makes an icon of that width as wide as the coin.
    float getIconScale(float iconWidth) const;

    // Where it stands, and moving it.

    int ItemCount() const override { return static_cast<int>(items.size()); }
    std::string ItemName(int index) const override;
    int GetCenterItemIndex(bool getReal) const { return layout_.CenterIndex(Position(), getReal); }
    int GetCurrentNearestItemIndex() const override { return layout_.LoopIndex(GetCenterItemIndex(true)); }
    /// -1 while it moves or is held.
    int GetCenterFixedItemIndex() const;
    void ShowItem(int number, bool animate) override;
    void OnNavigationButtonsClick(int value) override;
    virtual void OnItemsClicked(int index, bool isCenter);
    void SnapScrollIndex() { ScrollTo(GetCenterItemIndex(true)); }
    void OnSliderValueChanged() { FollowIndicator(slider); }
    void OnScrollbarValueChanged() { FollowIndicator(scrollbar); }
    virtual void UpdateGalleryStateOnIndicator();
    /// Nothing lies over it.
    bool IsScrollAllowed() const;

    bool OnDeviceBack() override;
    /// Taking the drag keeps a card's button, which travels with the finger, from being pressed by it.
    void OnDrag(const PointerEvent&) override {}
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    /// How the touch that is under way began.
    struct Press {
        bool isOnGallery = false, isOnIndicator = false;
        Vec2 point{0, 0};
        float position = 0;
        /// The strip and the finger from which a drag is measured.
        Vec2 strip{0, 0}, dragOrigin{0, 0};
        std::optional<int> card;
    };

    void UpdateRealRewardIcon();
    void Initialize();
    void ConnectIndicator();
    void PrepareCard(SceneObject& card) const;

    Vec2 Strip() const { return galleryChild->transform.LocalPosition(); }
    void MoveStrip(Vec2 place) { galleryChild->transform.SetLocalPosition({place, 0}); }
    float Position() const { return layout_.PositionOfStrip(Strip()); }
    void SetPosition(float position) { MoveStrip(layout_.StripAt(position)); }
    void OnGalleryPositionChange();
    void Wrap();
    void StackOverlapping();
    void UpdateTextIndicator();
    float GetGalleryProgress() const;
    void FollowIndicator(const Ref<Slider>& indicator);

    void OnTouchDown(Vec2 point);
    void OnTouchMove(Vec2 point);
    void OnTouchUp(Vec2 point);
    std::optional<int> CardAt(Vec2 point) const;
    void PlaySwipeSound();
    void ScrollTo(int index);
    Routine AnimateScroll(int index);
    void ReportScroll();

    Ref<ArenaFlowCordinator> arenaManager_;
    GalleryLayout layout_;
    std::vector<GalleryLayout::Slot> shown_;
    Ref<TouchArea> sliderCollider_;
    Press press_;
    Running animateScrollRoutine_;
    bool isStretched_ = false, isScrollAnimating_ = false, playSwipeSound_ = false;
    int fueArenaMatchID_ = -1, lastCenteredIndex_ = 0;
};

}
