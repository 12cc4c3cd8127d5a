#pragma once

#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "engine/object/TypeName.h"

namespace common {

/// Finds the implementation of an interface.
///
///     ServiceLocator::Instance().Register<IRemoteConfigService>(provider);
class ServiceLocator {
public:
    static ServiceLocator& Instance();

    /// Takes the place of an earlier one.
    template <class T>
    void Register(std::shared_ptr<T> serviceProvider) {
        registry_[typeid(T)] = std::move(serviceProvider);
    }

    /// Throws when nothing was ever registered.
    template <class T>
    std::shared_ptr<T> GetService() const {
        auto found = registry_.find(typeid(T));
        if (found == registry_.end())
            throw std::out_of_range("no service " + std::string(engine::TypeName<T>()) + " is registered");
        return std::static_pointer_cast<T>(found->second);
    }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> registry_;
};

}
