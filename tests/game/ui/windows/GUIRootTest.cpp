/*
 * Drives the root of all windows by signals, touches and the Escape key, and follows it through
 * the signals it sends back. The fixture writes each opening as "+" and each closing as "-" with
 * the short name of the kind, so `calls` shows the order of events across windows. Kinds without a
 * window, and a root that is gone, are tried as well.
 */
#include "game/ui/windows/GUIRoot.h"

#include "game/ui/windows/WindowsPlay.h"

#include "engine/pointer/Keyboard.h"
#include "game/features/tutorials/ScenarioWindowsHelper.h"

namespace Quillfen::Liftora {
namespace {

class GUIRootTest : public WindowsPlayTest {
protected:
    GUIRootTest() {
        using namespace Signals;
        // The signals are bound and listened to before the root is placed, so nothing it sends is
        // missed.
        context.BindEach<WindowRequestSignal, WindowWithOptionsRequest, WindowHideRequest, WindowOpened, WindowClosed,
                         CancelButtonPressed>();
        context.Get<WindowOpened>().AddListener(&context, [this](WindowType type) { Heard("+", type); });
        context.Get<WindowClosed>().AddListener(&context, [this](WindowType type) { Heard("-", type); });
        context.Get<CancelButtonPressed>().AddListener(&context, [this] { calls.emplace_back("back"); });
        root = &Place(R"({"use": "GUIRoot"})");
        Frames(1);
    }
    void Heard(std::string what, WindowType type) { calls.push_back(what.append(ShortName(type.Name()))); }
    void Request(WindowType type) { context.Get<Signals::WindowRequestSignal>().Dispatch(type); }
    static WindowType Current() { return GUIRoot::Instance()->GetCurrentType(); }

    Handle<SceneObject> root;
};

TEST_F(GUIRootTest, AWindowOpensUnderItsKindAndClosesInEveryWay) {
    SceneObject& window = *root->Child("Windows/Unbuilt");
    // Two close buttons, a touch beside the panel, the Escape key, the signal and the static call.
    // "back" is missing from the expected list because the open window keeps Escape to itself.
    const std::function<void()> ways[] = {
        [&] { Tap(*window.Child("Panel/BtnClose")); },
        [&] { Tap(*window.Child("Panel/Content/BtnClose")); },
        [&] {
            PointerInput::Current().Touch(0, {10, 10});
            LiftFinger();
        },
        [&] {
            Keyboard::Current().Press(Key::Escape);
            Keyboard::Current().Release(Key::Escape);
        },
        [&] { context.Get<Signals::WindowHideRequest>().Dispatch(); },
        &GUIRoot::HideWindows,
    };
    for (const auto& close : ways) {
        SCOPED_TRACE(&close - ways);
        calls.clear();
        Request(WindowTypes::XShop());
        // Gives the window time to come in before it is closed.
        Frames(25);
        EXPECT_EQ(Current(), WindowTypes::XShop());
        close();
        Frames(2);
        EXPECT_EQ(Current(), WindowTypes::NoWindow());
        EXPECT_FALSE(window.IsActive() || root->Child("Scrim")->IsActive());
        GUIRoot::HideWindows(); // nothing is left to close
        EXPECT_THAT(calls, ElementsAre("+XShop", "-XShop"));
    }
}

TEST_F(GUIRootTest, OneWindowTakesThePlaceOfAnotherAlsoAsThatCloses) {
    Request(WindowTypes::LevelUp());
    context.Get<Signals::WindowWithOptionsRequest>().Dispatch(WindowTypes::InApp(), nullptr);
    // Added after LevelUp has closed, so it answers the closing of InApp. The new request arrives
    // while HideWindows is still at work, and RateUs has to stay open all the same.
    context.Get<Signals::WindowClosed>().AddOnce(&context, [this](WindowType) { Request(WindowTypes::RateUs()); });
    GUIRoot::HideWindows();
    // The new window is announced before the old one is reported closed.
    EXPECT_THAT(calls, ElementsAre("+LevelUp", "+InApp", "-LevelUp", "-InApp", "+RateUs"));
    EXPECT_EQ(Current(), WindowTypes::RateUs());
}

TEST_F(GUIRootTest, AKindWithoutAWindowIsAnError) {
    // The exception passes through Dispatch to whoever made the request, and no opening is
    // announced.
    for (const WindowType type : std::vector<WindowType>{{}, WindowTypes::NoWindow(), WindowTypes::Santa()})
        EXPECT_THROW(Request(type), NoSuchWindowFoundException);
    EXPECT_THAT(calls, IsEmpty());
}

TEST_F(GUIRootTest, NothingAnswersOnceTheGymIsGone) {
    EXPECT_EQ(root->Name(), "_GUIRoot");
    root->Destroy();
    // With the root destroyed the request finds no listener, so it neither throws nor opens a
    // window.
    Request(WindowTypes::XShop());
    GUIRoot::HideWindows();
    EXPECT_FALSE(GUIRoot::Instance());
    EXPECT_THAT(calls, IsEmpty());
}

TEST(ScenarioWindowsTest, ANameStandsForItsFirstKindOrForNone) {
    // HQ already has its kind, so this later registration changes nothing. Settings has none: Is
    // simply says no, while ToRealType throws for a name without a kind.
    ScenarioWindowsHelper::Register(ScenarioWindowType::HQ, WindowTypes::XShop());
    EXPECT_TRUE(ScenarioWindowsHelper::Is(ScenarioWindowType::HQ, WindowTypes::HQ()));
    EXPECT_FALSE(ScenarioWindowsHelper::Is(ScenarioWindowType::HQ, WindowTypes::XShop()));
    EXPECT_FALSE(ScenarioWindowsHelper::Is(ScenarioWindowType::Settings, WindowTypes::Settings()));
    EXPECT_EQ(ScenarioWindowsHelper::ToRealType(ScenarioWindowType(63)), WindowTypes::DynamicBankWindow());
    EXPECT_THROW(ScenarioWindowsHelper::ToRealType(ScenarioWindowType::EventMap), std::invalid_argument);
}

}
}
