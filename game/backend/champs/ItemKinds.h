#pragma once

#include "game/backend/Backend.h"

namespace backend {

/// The champs, gear and passes that players can get, as "backend/Items.json" lists them. `Collections` gives a copy to
/// whoever gets one.
class ItemKinds : public Service {
public:
    explicit ItemKinds(Backend&);

    // Each throws for a name that isn't listed.
    const Json& Champ(std::string_view name) const { return Find("champs", name); }
    const Json& Gear(std::string_view templateName) const { return Find("gear", templateName); }
    const Json& Pass(std::string_view name) const { return Find("passes", name); }
    /// Null when there is no such gear any more.
    const Json* FindGear(std::string_view templateName) const { return document_["gear"].Find(templateName); }

    /// One that players trade and recruit. The rarer, the less often.
    const Json& AnyChamp() const;
    const Json& AnyPass() const { return Any("passes"); }
    const Json& AnyGear() const { return Any("gear"); }

    /// What a champ is called when so many of his kind have come before: each name is given once.
    std::string NameOfChamp(const std::string& kind, int32_t before) const;

private:
    const Json& Find(std::string_view list, std::string_view name) const;
    const Json& Any(std::string_view list) const;

    Json document_;
};

}
