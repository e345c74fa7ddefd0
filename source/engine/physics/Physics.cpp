/*
 * Registers the concrete collider classes with Types; Collider itself is abstract and so isn't
 * among them.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PolygonCollider2D.h"

namespace engine {

void InstallPhysics() {
    Types::Add<BoxCollider>();
    Types::Add<CapsuleCollider>();
    Types::Add<MeshCollider>();
    Types::Add<PolygonCollider2D>();
}

}  // namespace engine
