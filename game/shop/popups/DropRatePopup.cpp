/*
 * Builds a popup with a list of drop rates and refills it whenever it is shown. FillPopup lays out
 * the list and one hidden row as a template; Show clones that row for each drop after it has
 * removed the rows of the time before. Hiding only deactivates the object, so the same popup can
 * be filled again.
 */
#include "game/shop/popups/DropRatePopup.h"

#include "engine/scene/Clone.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/ui/build/Build.h"

namespace shop {

namespace {

constexpr float RowHeight = 110, MostHeight = 620;

void FillPopup(DropRatePopup& popup, PopupCard& card) {
    card.root.SetActive(false);
    popup.scrollArea = &Column(card.body);
    popup.parentToInstantiate = &List(*popup.scrollArea, {.gap = 10});
    // The template sits in the card's body and not in the list, so DestroyChildren in Show doesn't
    // remove it.
    SceneObject& row = Row(card.body, {.gap = 16, .inset = 18, .color = Tone::Back()});
    popup.dropsInfoTemplate = row.Add<DropsInfoUI>([&](DropsInfoUI& view) {
        view.nameText = Share(Write(row, ""));
        view.dropRateText = Write(row, "", Large, Tone::Gold());
    });
    row.SetActive(false);
}

}

Ref<DropRatePopup> DropRatePopup::Make() {
    AreaHue hue(DarizeShopTab::Hue);
    return MakeFeaturePopup<DropRatePopup>(
        "DropRates", {.title = "DROP RATES", .close = true, .order = SortingOrder::FeaturePopup + 1}, FillPopup);
}

void DropRatePopup::Show(const std::vector<DropRateDto>& dropsList) {
    Owner().SetActive(true);
    // The height follows the number of rows up to a limit: three rows give 330, six would give 660
    // and are held at 620.
    FixSize(*scrollArea, {-1, std::min(RowHeight * static_cast<float>(dropsList.size()), MostHeight)});
    DestroyChildren(parentToInstantiate);
    for (const DropRateDto& drop : dropsList) {
        auto row = Clone(dropsInfoTemplate, parentToInstantiate);
        // A clone starts inactive like its template.
        row->Owner().SetActive(true);
        row->Initialize(drop);
    }
    Show(0);
}

void DropRatePopup::OnHideCompleted() { Owner().SetActive(false); }

}
