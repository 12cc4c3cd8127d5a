#include "game/backend/market/Sales.h"

namespace backend {

Sales::Sales() {
    for (const Sale* sale : std::as_const(stored_).All()) known_[sale->Id()] = *sale;
}

const Sale* Sales::Find(const std::string& id) const {
    auto found = known_.find(id);
    return found == known_.end() ? nullptr : &found->second;
}

const Sale& Sales::Put(const Sale& sale) {
    TheBooks().Remember(known_, sale.Id());
    return known_[sale.Id()] = stored_[sale.Id()] = sale;
}

void Sales::Erase(const std::string& id) {
    TheBooks().Remember(known_, id);
    stored_.Erase(id);
    known_.erase(id);
}

}
