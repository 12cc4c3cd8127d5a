#include "engine/event/Handlers.h"

#include "engine/app/ErrorLog.h"

namespace engine::detail {

namespace {

/// From this length on, a list has room for as many more: else each of thousands of listeners would copy all others.
constexpr size_t LongList = 64;

std::shared_ptr<Handlers::List> LivingOf(const std::shared_ptr<const Handlers::List>& list) {
    auto living = std::make_shared<Handlers::List>();
    if (!list) return living;
    living->reserve(list->size() < LongList ? list->size() + 1 : 2 * list->size());
    for (const Handler& handler : *list)
        if (handler.Alive()) living->push_back(handler);
    return living;
}

/// Nobody walks the list, and nobody can begin to while the event is locked.
bool IsFree(const std::shared_ptr<const Handlers::List>& list) {
    if (list.use_count() != 1) return false;
    auto after = list; // what the last reader did comes before what follows
    return true;
}

}

Handlers& Handlers::operator=(Handlers&& other) noexcept {
    if (this == &other) return *this;
    auto list = other.Snapshot();
    other.Clear(true);
    std::lock_guard lock(mutex_);
    list_.swap(list);
    return *this;
}

// Everywhere below the old list goes after the lock: what its handlers hold may speak to this event as it ends.
void Handlers::Add(Handler handler) {
    std::shared_ptr<const List> old;
    std::lock_guard lock(mutex_);
    if (list_ && list_->size() >= LongList && list_->size() < list_->capacity() && IsFree(list_))
        return std::const_pointer_cast<List>(list_)->push_back(std::move(handler));
    auto list = LivingOf(list_);
    list->push_back(std::move(handler));
    old = std::exchange(list_, std::move(list));
}

void Handlers::Remove(const Object* owner, const MethodKey& method) {
    std::shared_ptr<const List> old;
    std::lock_guard lock(mutex_);
    if (!list_) return;
    auto list = LivingOf(list_);
    for (size_t i = list->size(); i-- > 0;) {
        const Handler& handler = (*list)[i];
        if (handler.owner.Get() != owner || handler.method != method || handler.active) continue;
        list->erase(list->begin() + static_cast<std::ptrdiff_t>(i));
        break;
    }
    old = std::exchange(list_, list->empty() ? nullptr : std::move(list));
}

void Handlers::Clear(bool boundToo) {
    std::shared_ptr<const List> old;
    std::lock_guard lock(mutex_);
    if (!list_) return;
    auto list = boundToo ? std::make_shared<List>() : LivingOf(list_);
    std::erase_if(*list, [](const Handler& handler) { return !handler.bound; });
    old = std::exchange(list_, list->empty() ? nullptr : std::move(list));
}

bool Handlers::Any() const {
    auto list = Snapshot();
    return list && std::any_of(list->begin(), list->end(), [](const Handler& handler) { return handler.Alive(); });
}

size_t Handlers::Count() const {
    auto list = Snapshot();
    if (!list) return 0;
    return static_cast<size_t>(
        std::count_if(list->begin(), list->end(), [](const Handler& handler) { return handler.Alive(); }));
}

void CallEach(const Handlers& handlers, void (*invoke)(void* call, void* context), void* context) {
    auto list = handlers.Snapshot();
    if (!list) return;
    for (const Handler& handler : *list) {
        if (!handler.Alive()) continue;
        std::shared_ptr<Object> held;
        if (handler.owned) held = handler.owner.Get()->weak_from_this().lock();
        try {
            invoke(handler.call.get(), context);
        } catch (...) {
            LogCaught("event handler");
        }
    }
}

}
