#pragma once

#include "game/backend/champs/ItemKinds.h"
#include "game/backend/champs/Treasury.h"

namespace backend {

/// Numbers whose owners have from the start what others play long for, so that it can be tried.
class SampleAccount : public Service {
public:
    /// He is grown up, and has money for contests.
    static constexpr const char* Phone = "+15550100099";
    /// So is he, and he has two champs of the first generation and what recruiting costs.
    static constexpr const char* Recruiter = "+15550100097";
    /// He owns a hundred champs and five hundred pieces of gear.
    static constexpr const char* Collector = "+15550100098";

    explicit SampleAccount(Backend& backend);

private:
    void LetRecruit(const std::string& userId);
    void FillCollection(const std::string& userId);

    Wallets& wallets_;
    Treasury& treasury_;
    Collections& collections_;
    ItemKinds& kinds_;
};

}
