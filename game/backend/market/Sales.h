#pragma once

#include "game/backend/Stored.h"
#include "game/backend/market/Sale.h"

namespace backend {

/// What is for sale, by the number of its listing: in the books, and in memory too, as each page is chosen from all of
/// it.
class Sales {
public:
    Sales();

    const std::map<std::string, Sale>& All() const { return known_; }
    /// Null when it isn't for sale any more.
    const Sale* Find(const std::string& id) const;
    const Sale& Put(const Sale& sale);
    void Erase(const std::string& id);
    int64_t LastNumber() { return stored_.LastNumber(); }

private:
    Stored<Sale> stored_{"sales", {{"seller", [](const Sale& sale) { return sale.Seller(); }}}};
    std::map<std::string, Sale> known_;
};

}
