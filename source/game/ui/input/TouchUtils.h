/*  What lies under a pixel of the screen, as the main camera sees it. Without a main camera the world is empty.  */
#pragma once

#include "engine/objects/LayerMask.h"
#include "engine/objects/SceneObject.h"
#include "engine/pointer/Picking.h"
#include "game/Common.h"

#include <algorithm>
#include <optional>

namespace Quillfen::Liftora {

struct TouchUtils {
    // What a thin ray meets first.
    static SceneObject* GetTouchedObject(const Vector2& pixel);
    static std::optional<Vector3> HitPoint(const Vector2& pixel, LayerMask layers); /* Nothing shipped uses it yet. */
    /*  Looks on the touched object and above it. Nothing shipped uses it yet.  */
    template <class T> static T* GetTouchedComponent(const Vector2& pixel) {
        const SceneObject* const object = GetTouchedObject(pixel);
        return object ? object->GetAbove<T>() : nullptr;
    }

    // All that a ray as thick as a finger meets, the nearest first.
    static std::vector<SceneObject*> GetSortedTouchedList(const Vector2& pixel);
    /*  Nothing shipped uses it yet.  */
    template <class T> static std::vector<T*> GetTouchedComponents(const Vector2& pixel) {
        std::vector<T*> found;
        for (const SceneObject* object : GetSortedTouchedList(pixel))
            if (T* const component = object->Get<T>()) found.push_back(component);
        return found;
    }
    /*  Also finds those above the touched objects, each once.  */
    template <class T> static std::vector<T*> GetTouchedComponentsInParent(const Vector2& pixel) {
        std::vector<T*> found;
        for (const SceneObject* object : GetSortedTouchedList(pixel))
            for (; object; object = object->Parent())
                object->Each<T>([&found](T& component) {
                    if (std::ranges::find(found, &component) == found.end()) found.push_back(&component);
                });
        return found;
    }
    /*  The nearest one, whatever stands before it.  */
    template <class T> static T* GetTouchedThroughComponent(const Vector2& pixel) {
        const std::vector<T*> found = GetTouchedComponentsInParent<T>(pixel);
        return found.empty() ? nullptr : found.front();
    }

    /*  That of the topmost element of the interface that has one.  */
    template <class T> static T* GetComponentInUi(const Vector2& pixel) {
        for (const PointerHit& hit : Picking::Elements(pixel))
            if (T* const component = hit.object->Get<T>()) return component;
        return nullptr;
    }
};

struct TouchHelper {
    /*  The inches of one pixel; of a phone's if the screen does not say.  */
    static float GetDpiCoef();
};

}
