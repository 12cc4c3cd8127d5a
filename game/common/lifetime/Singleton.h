#pragma once

#include <memory>
#include <stdexcept>

#include "engine/app/Global.h"
#include "engine/object/Object.h"

namespace common {

namespace detail {

/// While this lives, a worker thread may make a plain object: the first use of a single instance may come from any.
class MakeOnAnyThread {
public:
    MakeOnAnyThread() : wasWorker_(std::exchange(engine::detail::isWorkerThread, false)) {}
    ~MakeOnAnyThread() { engine::detail::isWorkerThread = wasWorker_; }

private:
    bool wasWorker_;
};

}

/// Base of the plain services that exist once in an app. The first `Instance` makes it; nobody else may.
template <class T>
class Singleton : public engine::Object {
public:
    static T* Instance() { return (*instance_).get(); }

protected:
    Singleton() {
        if (!*making_) throw std::logic_error("Singleton Constructor Called");
        making_ = false;
    }

private:
    static std::shared_ptr<T> Make() {
        detail::MakeOnAnyThread anyThread;
        making_ = true;
        return std::make_shared<T>();
    }

    static inline engine::Global<bool> making_;
    static inline engine::Global<std::shared_ptr<T>> instance_{&Make};
};

}
