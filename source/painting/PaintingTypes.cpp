/*
 * Registers FenuMakeupShowerhead as a type and hands over BindPaintKit for the BindCustomClass
 * step, where the context it is given gets a cross-context binding for FenuMakeupPaintKit.
 */
#include "painting/PaintingTypes.h"

#include "engine/object/Types.h"
#include "kernel/ioc/ContextBindings.h"
#include "painting/FenuMakeupPaintKit.h"
#include "painting/FenuMakeupShowerhead.h"

namespace game {
namespace {

void BindPaintKit(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<FenuMakeupPaintKit>().CrossContext();
}

}  // namespace

void AddPaintingTypes() {
    Types::Add<FenuMakeupShowerhead>();
}

void AddPaintingBindings() {
    ContextBindings::Add(GameBindings::BindCustomClass, BindPaintKit);
}

}  // namespace game
