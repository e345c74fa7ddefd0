#pragma once

namespace game {

// A component on a modal's topmost object that is handed the modal's data before it opens.
template <class T>
class IModalDataReceiver {
public:
    virtual ~IModalDataReceiver() = default;
    virtual void SetData(const T& data) = 0;
};

}  // namespace game
