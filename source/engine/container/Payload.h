/*  A value that came with the signal that started a command; the member takes it by its type.

        class QuitCommand : public Command {
            Payload<bool> afterError{this};
            void Execute() override { if (afterError()) … }
        };  */
#pragma once

#include "engine/objects/Object.h"

#include <optional>
#include <tuple>

namespace engine {

/*  What a signal carries, kept for commands that start later.  */
class PayloadValues {
public:
    virtual ~PayloadValues() = default;
    /*  The first value of a type.  */
    virtual const void* Find(TypeKey type) const = 0;
};

/*  Commands may start frames after the dispatch, so they get a copy of what was sent by reference or as a view. What
    cannot be copied reaches listeners only.  */
struct NotKept {
    explicit NotKept(const auto&) {}
};
template <class T, class Plain = std::remove_cvref_t<T>>
using KeptValue = std::conditional_t<std::same_as<Plain, std::string_view>, std::string,
                                     std::conditional_t<std::is_copy_constructible_v<Plain>, Plain, NotKept>>;

template <class... Values> class PayloadOf final : public PayloadValues {
public:
    explicit PayloadOf(Values... values)
        : values_(KeptValue<Values>(std::forward<Values>(values))...) {}
    const void* Find(TypeKey type) const override {
        const void* found = nullptr;
        std::apply(
            [&](const auto&... value) {
                ((!found && type == KeyOf<std::remove_cvref_t<decltype(value)>>() ? void(found = &value) : void()),
                 ...);
            },
            values_);
        return found;
    }

private:
    std::tuple<KeptValue<Values>...> values_;
};

class PayloadMember : public Member {
public:
    static constexpr Kind kind = Kind::Payload;
    /*  Throws where the signal carries nothing of that type.  */
    void Fill(const PayloadValues& from);

protected:
    PayloadMember(Object* owner, TypeKey type)
        : Member(owner, kind)
        , type_(type) {}
    virtual void Take(const void* value) = 0;

private:
    TypeKey type_;
};

template <class T> class Payload : public PayloadMember {
public:
    explicit Payload(Object* owner)
        : PayloadMember(owner, KeyOf<T>()) {}
    const T& operator()() const { return value_.value(); }

private:
    void Take(const void* value) override { value_ = *static_cast<const T*>(value); }
    std::optional<T> value_;
};

}
