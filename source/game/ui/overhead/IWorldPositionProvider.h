/*  The point of the world over which an overhead icon hangs.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/Common.h"

#include <optional>

namespace Quillfen::Liftora {

class IWorldPositionProvider {
public:
    virtual ~IWorldPositionProvider() = default;

    Vector3 GetWorldPosition() const { return frozenAt_ ? *frozenAt_ : CalculatePosition(); }
    /*  Without updates it stays where its source was when they were switched off.
        Nothing shipped uses it yet.  */
    bool AllowUpdate() const { return !frozenAt_; }
    void SetAllowUpdate(bool allow) { frozenAt_ = allow ? std::nullopt : std::optional(GetWorldPosition()); }
    /*  An icon whose provider is not enabled is not seen.  */
    virtual bool IsProviderEnabled() const { return isProviderEnabled_; }
    void SetProviderEnabled(bool enabled) { isProviderEnabled_ = enabled; }

protected:
    virtual Vector3 CalculatePosition() const = 0;

private:
    std::optional<Vector3> frozenAt_;
    bool isProviderEnabled_ = true;
};

class DynamicWorldPositionProvider : public Object, public IWorldPositionProvider {
public:
    explicit DynamicWorldPositionProvider(const SceneObject& source)
        : source_(&source) {}
    bool IsProviderEnabled() const override { return source_ && IWorldPositionProvider::IsProviderEnabled(); }

private:
    Vector3 CalculatePosition() const override { return source_->transform.Position(); }
    Handle<const SceneObject> source_;
};

class FixedWorldPositionProvider : public Object, public IWorldPositionProvider {
public:
    explicit FixedWorldPositionProvider(const Vector3& position)
        : position_(position) {}

private:
    Vector3 CalculatePosition() const override { return position_; }
    Vector3 position_;
};

}
