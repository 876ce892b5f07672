/*  Names a kind of window. Each kind is a class of its own without anything in it; whoever asks for a window makes one:

        class XShop : public WindowKind<XShop> {};

        windowRequest->Dispatch(XShop());
        if (windows.Current() == XShop()) …

    One without a kind stands for no window.  */
#pragma once

#include "engine/objects/TypeKey.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class WindowType {
public:
    WindowType() = default;

    explicit operator bool() const { return kind_ != nullptr; }
    bool operator==(const WindowType&) const = default;
    template <class Kind> bool IsNot() const { return kind_ != KeyOf<Kind>(); }
    /*  The full dotted name of its class.  */
    std::string Name() const { return kind_ ? DottedName(kind_) : std::string(); }
    TypeKey Key() const { return kind_; }

protected:
    explicit WindowType(TypeKey kind)
        : kind_(kind) {}

private:
    TypeKey kind_ = nullptr;
};

/*  Lets templates name a kind, see WindowTypeNames.h. True.  */
bool AddNameable(WindowType kind);

/*  Templates know each such kind that some code makes, as the class of its window does.  */
template <class Kind> class WindowKind : public WindowType {
protected:
    WindowKind()
        : WindowType(KeyOf<Kind>()) {
        static_cast<void>(isNameable_); // a static member that nobody uses is never made
    }

private:
    static inline const bool isNameable_ = AddNameable(Kind());
};

/*  One that has no window, so templates do not know it.  */
template <class Kind> class WindowlessKind : public WindowType {
protected:
    WindowlessKind()
        : WindowType(KeyOf<Kind>()) {}
};

/*  What a window is opened with. Each family of windows has its own.  */
class IWindowOptions {
public:
    virtual ~IWindowOptions() = default;
    /*  The request is over: its template window has closed, was refused, or has gone with the gym.  */
    virtual void OnWindowGone() const {}
};

}
