/*  What the desktop tells the player while the window is hidden. Its notification service is the
    test itself, on a bus of its own.  */
#include "engine/Engine.h"
#include "game/core/localization/Loc.h"
#include "platform/notifications/DesktopNotifications.h"
#include "play/Guests.h"
#include "play/PlayTest.h"
#include "play/Services.h"

#include <csignal>
#include <dbus/dbus.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Owns a bus process of its own and one connection on it that holds the notification name, so the
// game's notices come here and not to a real desktop. Closing and killing are done by the
// destructor, which is why copies are forbidden.
class Desktop {
public:
    Desktop() {
        const std::string command =
            Format("dbus-daemon --session --fork --print-address=1 --print-pid=1 --address=unix:dir={0}",
                   folder_.Path().string());
        // With --fork the command returns once the daemon runs in the background, so pclose does
        // not wait for the daemon's end. The widths 255 and 31 leave room for the closing zero in
        // both buffers.
        FILE* const output = popen(command.c_str(), "r");
        char address[256] = "", process[32] = "";
        if (fscanf(output, "%255s %31s", address, process) != 2) throw std::runtime_error("no dbus-daemon starts");
        pclose(output);
        address_ = address;
        daemon_ = std::stoi(process);
        // A private connection is shared with nobody, so its owner has to close it before giving
        // up the last reference. Registering must come before the request for the name, as a bus
        // serves no client that has not said hello.
        connection_ = dbus_connection_open_private(address, nullptr);
        dbus_bus_register(connection_, nullptr);
        dbus_bus_request_name(connection_, "org.freedesktop.Notifications", DBUS_NAME_FLAG_DO_NOT_QUEUE, nullptr);
    }
    Desktop(const Desktop&) = delete;
    ~Desktop() {
        dbus_connection_close(connection_);
        dbus_connection_unref(connection_);
        kill(daemon_, SIGTERM);
    }
    const std::string& Address() const { return address_; }

    /*  Returns the title and message of each since the last call.  */
    std::vector<std::string> TakeNotices() {
        std::vector<std::string> notices;
        // One read may bring no more than the bus's own signals, such as the news that the name
        // was acquired. Three rounds of up to 50 milliseconds let a later notice arrive too.
        for (int rest = 0; rest < 3; ++rest) {
            dbus_connection_read_write(connection_, /*timeout_milliseconds=*/50);
            while (DBusMessage* const message = dbus_connection_pop_message(connection_)) {
                if (dbus_message_is_method_call(message, "org.freedesktop.Notifications", "Notify"))
                    notices.push_back(TextOf(message));
                dbus_message_unref(message);
            }
        }
        return notices;
    }

private:
    static std::string TextOf(DBusMessage* message) {
        const char *program = "", *icon = "", *title = "", *text = "";
        dbus_uint32_t replaced = 0;
        // Reads the first five arguments. The strings point into the message, so the text is
        // formatted before the caller releases it. The signature check covers the arguments that
        // are not read.
        dbus_message_get_args(message, nullptr, DBUS_TYPE_STRING, &program, DBUS_TYPE_UINT32, &replaced,
                              DBUS_TYPE_STRING, &icon, DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text,
                              DBUS_TYPE_INVALID);
        EXPECT_STREQ(dbus_message_get_signature(message), "susssasa{sv}i");
        return Format("{0}: {1}", title, text);
    }

    const TestFolder folder_;
    std::string address_;
    pid_t daemon_ = 0;
    DBusConnection* connection_ = nullptr;
};

class NotificationsTest : public PlayTest {
protected:
    void SpeakTo(const std::string& bus) { play.InApp(Use<INotificationsServiceManager, DesktopNotifications>(bus)); }
};

/*  Writes down when the game speaks to the desktop.  */
class Listener : public Object {
public:
    explicit Listener(Playthrough& play)
        : play_(play) {
        play.App().Get<INotificationsServiceManager>(); // it has its turn first
        Engine::Current().stillAsleep.Add(this, &Listener::Listen);
    }
    std::vector<DateTime> heard;

private:
    // Catches up with the log: one time is added for each line not yet counted, so the size of
    // heard equals the number of lines.
    void Listen() {
        while (std::ssize(heard) < play_.Logged("[Notifications] Alle fertig")) heard.push_back(play_.Now());
    }
    Playthrough& play_;
};

TEST_F(NotificationsTest, TheEndOfAnExerciseIsToldWhenItIsDueAndOnlyToWhomDoesNotSeeIt) {
    Desktop desktop;
    SpeakTo(desktop.Address());
    play.SetLanguage("de");
    play.EnterAt(5);
    Listener listener(play);
    for (const bool comesBack : {true, false}) {
        PersonVisitor& guest = WaitForGuest(play);
        Equipment& piece = *Handle(PieceFor(play, guest));
        ASSERT_TRUE(guest.TryToUseEquipment(piece, ExerciseFor(guest, piece), ExerciseInitiator::Player,
                                            TimeSpan::FromMinutes(2)));
        WaitForState(play, guest, PersonState::Workout);
        const DateTime end = guest.EndTime();

        // The exercise takes 120 seconds. After 3 the player is back long before its end, and
        // after 300 it has ended while he was away.
        play.Pause(comesBack ? 3 : 300);
        WaitForState(play, guest, PersonState::ExerciseComplete, 130);
        if (comesBack) {
            EXPECT_THAT(desktop.TakeNotices(), IsEmpty());
        } else {
            EXPECT_THAT(desktop.TakeNotices(), ElementsAre("Alle fertig: Deine Gäste sind fertig und möchten zahlen."));
            ASSERT_EQ(listener.heard.size(), 1u);
            // Allows from 0 to 1 second after the end.
            EXPECT_NEAR((listener.heard[0] - end).Seconds(), 0.5, 0.5);
        }
    }
}

TEST_F(NotificationsTest, WithoutABusTheLogSaysSoOnce) {
    SpeakTo("unix:path=/nowhere");
    play.EnterAt(5);
    play.Pause(TimeSpan::FromDays(4).Seconds());
    play.WaitForNextGym();
    // More than one notice must have been tried, or the single complaint below would prove
    // nothing.
    EXPECT_GT(play.Logged("[Notifications] " + Loc::Get("NotificationDailyActiveTitle")), 1);
    EXPECT_EQ(play.Logged("[Notifications] The desktop shows none"), 1);
}

}

}
