#pragma once

#include <string>

#include "game/onboarding/ui/countrySelection/ScrollView.h"

namespace onboarding::countrySelection {

/// Lets the player choose a country. It counts by the places in `CountryCodeInfoUtil::GetCountryList`.
class CountryCodeSelector : public Component {
public:
    Ref<ScrollView> scrollView;
    std::string OnSelectSound = "Generic_Button";

    int CurrentSelectedIndex() const { return currentSelectedIndex_; }
    bool IsShowing() const { return Owner().ActiveSelf(); }

    void Show(int currentIndex);
    void Hide() { Owner().SetActive(false); }
    void SelectCell(int index);

private:
    int currentSelectedIndex_ = 0;
};

}
