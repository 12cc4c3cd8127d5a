/*
 * Keeps the two callbacks of a purchase until a test calls one of them, so the test decides when
 * and how it ends. A second purchase replaces both.
 */
#pragma once

#include "game/shop/IStorePurchases.h"

namespace shop {

/// Answers when the test says so.
struct ScriptedStore : IStorePurchases {
    OnSuccess onSuccess;
    OnFailure onFailure;

    void InitiatePurchase(const std::string&, const std::string&, const std::string&, OnSuccess success,
                          OnFailure failure) override {
        onSuccess = std::move(success), onFailure = std::move(failure);
    }
    std::optional<StoreProduct> GetProduct(const std::string&) const override { return std::nullopt; }
};

}
