#include "game/shop/page/ShopTab.h"

#include "game/ui/panel/UiManager.h"

namespace shop {

void ShopTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(GetUiPage());
    LaunchpadtabBase::ShowTab(triggerSource);
}

}
