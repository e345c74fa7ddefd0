#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Injector;
class Object;
class RoutineFrame;

struct FreeObject {
    void operator()(Object* object) const;
};
// How an object is owned by what is not itself a scene object.
template <class T>
using Owned = std::unique_ptr<T, FreeObject>;

// What references know of an object. It stays as long as anybody refers to it.
struct Life {
    Object* object;
    bool alive = true;
    std::uint32_t holders = 0;
};

// The base of everything that a Ref can hold: scene objects, components, services, models, signals
// and commands. It knows the routines that are its operations, so that none outlives it.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // Names what the object wants from a context: injector(m_member), base first.
    virtual void Inject(Injector&) {}
    // Called once, right after the members were injected.
    virtual void OnInjected() {}

    // False from the destroy call on, while the memory is still there for the rest of the frame.
    bool IsAlive() const { return m_alive; }
    // The concrete class's name, without namespace.
    const std::string& ClassName() const;

    // Ends everything that hangs on the object and frees it.
    static void Free(Object* object);
    // Lives as long as this object: what was made for it alone.
    void Keep(Owned<Object> part);

protected:
    Object() = default;
    // From here on references test as none.
    void MarkDead();

private:
    template <class T>
    friend class Ref;
    friend class RoutineFrame;
    friend struct RoutinePromise;
    friend class World;

    Life* GetLife() const;
    void EndRoutines();

    mutable Life* m_life = nullptr;  // made for the first reference
    RoutineFrame* m_routines = nullptr;
    std::unique_ptr<std::vector<Owned<Object>>> m_parts;
    bool m_alive = true;
};

inline void FreeObject::operator()(Object* object) const {
    Object::Free(object);
}

template <class T, class... A>
Owned<T> MakeOwned(A&&... arguments) {
    return Owned<T>(new T(std::forward<A>(arguments)...));
}

}  // namespace engine
