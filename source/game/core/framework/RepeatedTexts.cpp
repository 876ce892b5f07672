/*
 * Finds texts that come nearly every frame. For each known text it keeps a count and the latest
 * moments, and reports it once when the count, the rate and the time span all fit.
 */
#include "game/core/framework/RepeatedTexts.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  These may come as often as they like.  */
constexpr std::string_view exceptions[] = {"WriteSaveCommand", "CompleteStep.", "Loading step ", "CreatePortraitAsync",
                                           "Save was not performed"};
constexpr size_t mostTexts = 51;
constexpr size_t mostMoments = 10;
constexpr int firstSuspicious = 11;
constexpr float tooOften = 0.4f; /* times a frame */
constexpr double longestBurst = 5;
}

std::optional<RepeatedTexts::Report> RepeatedTexts::Count(std::string_view text, std::optional<Moment> now) {
    const auto isIn = [text](std::string_view part) { return text.find(part) != std::string_view::npos; };
    if (std::any_of(std::begin(exceptions), std::end(exceptions), isIn)) return {};

    const auto found =
        std::find_if(known_.begin(), known_.end(), [text](const Known& known) { return known.text == text; });
    if (found != known_.end()) return CountAgain(*found, now);
    // A text enters the list only with a moment, so front() in CountAgain has one to return.
    if (!now) return {};
    // The text that was added first goes, however often it came since; its count is forgotten with
    // it.
    if (known_.size() >= mostTexts) known_.erase(known_.begin());
    known_.push_back({.text = std::string(text), .moments = {*now}});
    return {};
}

std::optional<RepeatedTexts::Report> RepeatedTexts::CountAgain(Known& known, std::optional<Moment> now) {
    ++known.count;
    if (!now) return {};
    known.moments.push_back(*now);
    if (known.moments.size() > mostMoments) known.moments.pop_front();
    if (known.count < firstSuspicious || known.isReported) return {};

    const Moment& first = known.moments.front();
    // Both end frames count, which also keeps the divisor from zero within one frame. Ten moments
    // in frames 100 to 119 give 10 / 20 = 0.5, enough for a report; in frames 100 to 149 they give
    // 0.2, which is not.
    const float perFrame = static_cast<float>(known.moments.size()) / static_cast<float>(now->frame - first.frame + 1);
    if (perFrame < tooOften || now->seconds - first.seconds > longestBurst) return {};
    known.isReported = true;
    return Report{perFrame, first.frame, now->frame};
}

}
