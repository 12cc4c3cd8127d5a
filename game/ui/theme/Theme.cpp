#include "game/ui/theme/Theme.h"

namespace ui {

std::optional<ThemeEntry> Theme::Find(std::string_view name) const {
    const EnumTable::Member* entry = EnumTableOf(ThemeColor()).Find(name);
    if (!entry) return std::nullopt;
    switch (static_cast<ThemeColor>(entry->value)) {
        case ThemeColor::generalTextColor:
            return generalTextColor;
        case ThemeColor::generalTextColor02:
            return generalTextColor02;
        case ThemeColor::generalTextColor03:
            return generalTextColor03;
        case ThemeColor::subTitleTextColor:
            return subTitleTextColor;
        case ThemeColor::errorTextColor:
            return errorTextColor;
        case ThemeColor::commonBGGradient:
            return commonBGGradient;
        case ThemeColor::plainBGColor:
            return plainBGColor;
        case ThemeColor::bgGradient01:
            return bgGradient01;
        case ThemeColor::bgGradient02:
            return bgGradient02;
        case ThemeColor::bgPopupColor:
            return bgPopupColor;
        case ThemeColor::dotsColor:
            return dotsColor;
        case ThemeColor::dotsColorLight:
            return dotsColorLight;
        case ThemeColor::profileBlocksColor:
            return profileBlocksColor;
        case ThemeColor::updatedTextColor:
            return updatedTextColor;
    }
    return std::nullopt;
}

}
