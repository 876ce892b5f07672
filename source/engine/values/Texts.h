/*  Texts are UTF-8. What players write is cut in characters, never in bytes; names that data refers to are
    compared exactly, and only where a rule says so without regard to case.  */
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

/*  The first characters; all when there are no more.  */
std::string_view FirstCharacters(std::string_view text, size_t count);
/*  What a press of the backspace key leaves.  */
std::string_view WithoutLastCharacter(std::string_view text);
/*  Takes the next character off a text; U+FFFD for what is no UTF-8. The text may not be empty.  */
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
bool IsUtf8(std::string_view text);
/*  The text with U+FFFD in the place of what is no UTF-8.  */
std::string Repaired(std::string_view text);

/*  Compares without regard to the case of the letters A to Z, which is all that names in our data use.  */
bool IsSameWithoutCase(std::string_view a, std::string_view b);
std::string LowerCase(std::string_view text);

/*  The text without blanks, tabs and line breaks at both ends.  */
std::string_view Trimmed(std::string_view text);
bool IsBlank(char sign);

}
