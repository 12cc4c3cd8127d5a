/*
 * Gives the name under which events report a page. Several character pages share one name; a page
 * not listed goes by its enum name, so renaming it changes the reports.
 */
#include "game/bi/BiConstants.h"

namespace bi {

std::string BiConstants::GetBIName(ui::UiPage page) {
    using enum ui::UiPage;
    switch (page) {
        case CharacterInventory:
            return "Inventory";
        case CharacterInfo:
        case CharacterRecruit:
        case CharacterRecruitAnimation:
        case CharacterManage:
            return "CharacterDetailScreen";
        default:
            return EnumName(page);
    }
}

}
