#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "core/Namespace.h"

namespace game {

class IRetainer {
public:
    virtual ~IRetainer() = default;
    virtual void Retain(std::shared_ptr<void> object) = 0;
};

// Keeps objects alive for as long as it lives itself.
class Retainer : public IRetainer {
public:
    void Retain(std::shared_ptr<void> object) override {
        if (std::find(m_objects.begin(), m_objects.end(), object) == m_objects.end())
            m_objects.push_back(std::move(object));
    }

private:
    std::vector<std::shared_ptr<void>> m_objects;
};

}  // namespace game
