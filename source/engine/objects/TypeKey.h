/*  Type identifiers and type names. Unlike typeid, a TypeKey also works for a class that is only declared.  */
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

template <class T> constexpr std::string_view TypeName() {
    constexpr std::string_view all = __PRETTY_FUNCTION__;
    constexpr size_t from = all.find("T = ") + 4;
    return all.substr(from, all.rfind(']') - from);
}

struct TypeTag {
    std::string_view name;
};
using TypeKey = const TypeTag*;

template <class T> inline constexpr TypeTag typeTag{TypeName<T>()};
template <class T> constexpr TypeKey KeyOf() { return &typeTag<T>; }

/*  "Quillfen.Liftora.Wallet" for Quillfen::Liftora::Wallet.  */
std::string DottedName(const std::type_info& type);
std::string DottedName(TypeKey type);
template <class T> std::string ClassName(const T& object) { return DottedName(typeid(object)); }
/*  The last part of a dotted name.  */
std::string_view ShortName(std::string_view dotted);

}
