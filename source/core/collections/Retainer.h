#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "core/Namespace.h"

namespace game {

// What keeps objects alive for somebody who only watches them.
class IRetainer {
public:
    virtual ~IRetainer() = default;
    virtual void Retain(std::shared_ptr<void> object) = 0;
};

// Keeps objects alive for as long as it lives itself.
class Retainer : public IRetainer {
public:
    void Retain(std::shared_ptr<void> object) override {
        if (std::find(_objects.begin(), _objects.end(), object) == _objects.end())
            _objects.push_back(std::move(object));
    }

private:
    std::vector<std::shared_ptr<void>> _objects;
};

}  // namespace game
