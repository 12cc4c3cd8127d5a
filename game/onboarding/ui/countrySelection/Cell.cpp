/*
 * Fills a row from its country and reports clicks by index through the shared context; the tick is
 * set only while filling, not by the click itself.
 */
#include "game/onboarding/ui/countrySelection/Cell.h"

namespace onboarding::countrySelection {

void Cell::UpdateContent(const ItemData& item, int index, std::shared_ptr<const Context> context) {
    index_ = index;
    context_ = std::move(context);
    countryCodeText->text = item.CountryInfo.DialPrefix();
    countryNameText->text = item.CountryInfo.countryName;
    tickGO->SetActive(index == context_->SelectedIndex);
}

void Cell::OnClicked() {
    if (context_ && context_->OnCellClicked) context_->OnCellClicked(index_);
}

}
