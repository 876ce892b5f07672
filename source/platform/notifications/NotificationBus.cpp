/*
 * Turns a LocalNotification into a D-Bus method call and sends it over a private connection.
 * Notify connects when needed, with one short blocking greeting, then queues the message without
 * waiting for its reply. TakeAnswers later moves the pending bytes and looks through what came
 * back for refusals. Failures of either kind end in Complain, which logs the first and swallows
 * the rest.
 */
#include "platform/notifications/NotificationBus.h"

#include "engine/Log.h"
#include "engine/values/Texts.h"

#include <dbus/dbus.h>

#include <cstdlib>
#include <filesystem>
#include <utility>

namespace platform {

namespace {
constexpr int greetingMilliseconds = 1000; /* a bus that takes longer does not work */
constexpr const char* usualIcon = "applications-games";

// Ties the library's error to a scope. A copy would free the same message twice, so there is none.
class BusError {
public:
    BusError() { dbus_error_init(&error); }
    BusError(const BusError&) = delete;
    ~BusError() { dbus_error_free(&error); }
    DBusError error;
};

struct MessageEnd {
    void operator()(DBusMessage* message) const { dbus_message_unref(message); }
};
using Message = std::unique_ptr<DBusMessage, MessageEnd>;

/*  The library ends the program over a text that is no UTF-8.  */
void AddText(DBusMessageIter& to, std::string_view text) {
    const std::string valid = Repaired(text);
    // The library wants the address of the pointer, not the text itself, and copies the characters
    // into the message, so the local string may go afterwards.
    const char* const start = valid.c_str();
    dbus_message_iter_append_basic(&to, DBUS_TYPE_STRING, &start);
}

/*  The service reads the body as markup.  */
std::string Escaped(std::string_view text) {
    // A single pass over the source, so the ampersands that the replacements bring in are not
    // escaped again.
    std::string escaped;
    for (const char sign : text) {
        if (sign == '&')
            escaped += "&amp;";
        else if (sign == '<')
            escaped += "&lt;";
        else if (sign == '>')
            escaped += "&gt;";
        else
            escaped += sign;
    }
    return escaped;
}

// A hint is a dictionary entry of a name and a variant. `addValue` must append exactly one value
// of the D-Bus type in `type`, and the containers are closed from the inside out.
template <class AddValue> void AddHint(DBusMessageIter& hints, const char* name, const char* type, AddValue addValue) {
    DBusMessageIter entry, value;
    dbus_message_iter_open_container(&hints, DBUS_TYPE_DICT_ENTRY, nullptr, &entry);
    AddText(entry, name);
    dbus_message_iter_open_container(&entry, DBUS_TYPE_VARIANT, type, &value);
    addValue(value);
    dbus_message_iter_close_container(&entry, &value);
    dbus_message_iter_close_container(&hints, &entry);
}
void AddHint(DBusMessageIter& hints, const char* name, const std::string& text) {
    if (!text.empty())
        AddHint(hints, name, DBUS_TYPE_STRING_AS_STRING, [&](DBusMessageIter& value) { AddText(value, text); });
}
// The library reads a 32-bit dbus_bool_t, so the address of a plain bool would not do. Beware that
// a string literal as the value would choose this overload, because a pointer converts to bool
// before it converts to std::string.
void AddHint(DBusMessageIter& hints, const char* name, bool flag) {
    AddHint(hints, name, DBUS_TYPE_BOOLEAN_AS_STRING, [&](DBusMessageIter& value) {
        const dbus_bool_t isSet = flag;
        dbus_message_iter_append_basic(&value, DBUS_TYPE_BOOLEAN, &isSet);
    });
}
void AddHint(DBusMessageIter& hints, const char* name, int number) {
    AddHint(hints, name, DBUS_TYPE_INT32_AS_STRING, [&](DBusMessageIter& value) {
        const dbus_int32_t sent = number;
        dbus_message_iter_append_basic(&value, DBUS_TYPE_INT32, &sent);
    });
}
void AddHint(DBusMessageIter& hints, const char* name, Priority priority) {
    AddHint(hints, name, DBUS_TYPE_BYTE_AS_STRING, [&](DBusMessageIter& value) {
        // Min and Low give 0, Default and High 1, and Max 2.
        const unsigned char urgency = priority < Priority::Default ? 0 : priority < Priority::Max ? 1 : 2;
        dbus_message_iter_append_basic(&value, DBUS_TYPE_BYTE, &urgency);
    });
}

// The order of the appended values is the signature of Notify: program name, replaced id, icon,
// title, body, actions, hints, time to show. Moving one makes the call invalid.
Message MessageOf(const LocalNotification& notification) {
    constexpr const char* service = "org.freedesktop.Notifications";
    Message message(dbus_message_new_method_call(service, "/org/freedesktop/Notifications", service, "Notify"));
    const NotificationExtensionAndroid extension = notification.android.value_or(NotificationExtensionAndroid());
    const dbus_uint32_t replacesNone = 0;
    const dbus_int32_t milliseconds = extension.ongoing ? 0 : -1; // it stays; it goes when the service thinks fit
    DBusMessageIter all, part;
    dbus_message_iter_init_append(message.get(), &all);
    AddText(all, "Liftora");
    dbus_message_iter_append_basic(&all, DBUS_TYPE_UINT32, &replacesNone);
    AddText(all, extension.smallIconResource.empty() ? usualIcon : extension.smallIconResource);
    AddText(all, notification.title);
    AddText(all, Escaped(notification.message));
    dbus_message_iter_open_container(&all, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING_AS_STRING, &part); // it offers no actions
    dbus_message_iter_close_container(&all, &part);
    dbus_message_iter_open_container(&all, DBUS_TYPE_ARRAY, "{sv}", &part);
    AddHint(part, "suppress-sound", !notification.useSound);
    AddHint(part, "sound-name", notification.customSoundName);
    AddHint(part, "image-path", extension.largeIconResource);
    AddHint(part, "urgency", extension.priority);
    // Multiplied first, because the division drops the fraction: 3 of 8 gives 300 / 8 = 37, while
    // 3 / 8 would already be 0.
    if (extension.progressMax > 0) AddHint(part, "value", 100 * extension.progress / extension.progressMax);
    dbus_message_iter_close_container(&all, &part);
    dbus_message_iter_append_basic(&all, DBUS_TYPE_INT32, &milliseconds);
    return message;
}
}

std::string NotificationBus::AddressOfSession() {
    if (const char* const address = std::getenv("DBUS_SESSION_BUS_ADDRESS"))
        return std::string_view(address).starts_with("autolaunch:") ? "" : address;
    const char* const folder = std::getenv("XDG_RUNTIME_DIR");
    const std::filesystem::path socket = std::filesystem::path(folder ? folder : "") / "bus";
    // Without the variable, the usual socket in the runtime folder is tried: /run/user/1000 gives
    // unix:path=/run/user/1000/bus if that exists.
    return folder && exists(socket) ? "unix:path=" + socket.string() : "";
}

void NotificationBus::Closer::operator()(DBusConnection* connection) const {
    // A private connection has to be closed before its last reference goes.
    dbus_connection_close(connection);
    dbus_connection_unref(connection);
}

/*  A connection of our own: the shared one belongs to whatever else in the program speaks to the bus.  */
bool NotificationBus::Connect() {
    if (connection_ && dbus_connection_get_is_connected(connection_.get())) return true;
    connection_ = nullptr;
    if (address_.empty()) {
        Complain("there is no session bus");
        return false;
    }
    BusError failure;
    connection_.reset(dbus_connection_open_private(address_.c_str(), &failure.error));
    if (connection_) {
        dbus_connection_set_exit_on_disconnect(connection_.get(), /*exit_on_disconnect=*/false);
        // A bus expects Hello as the first message on a connection. This blocks the caller for up
        // to greetingMilliseconds; after a failure the connection is dropped, and the next Notify
        // tries anew.
        const Message greeting(
            dbus_message_new_method_call(DBUS_SERVICE_DBUS, DBUS_PATH_DBUS, DBUS_INTERFACE_DBUS, "Hello"));
        if (const Message answer{dbus_connection_send_with_reply_and_block(connection_.get(), greeting.get(),
                                                                           greetingMilliseconds, &failure.error)})
            return true;
    }
    connection_ = nullptr;
    Complain(failure.error.message);
    return false;
}

void NotificationBus::Notify(const LocalNotification& notification) {
    // Sending takes its own reference to the message, so the temporary may release its one at the
    // end of the line.
    if (Connect()) dbus_connection_send(connection_.get(), MessageOf(notification).get(), nullptr);
}

void NotificationBus::TakeAnswers() {
    if (!connection_) return;
    dbus_connection_read_write(connection_.get(), /*timeout_milliseconds=*/0);
    // Everything received is taken off the queue, or it would pile up there. Only error messages
    // fill `refusal`; ordinary replies and signals are dropped.
    while (const Message answer{dbus_connection_pop_message(connection_.get())}) {
        BusError refusal;
        if (dbus_set_error_from_message(&refusal.error, answer.get())) Complain(refusal.error.message);
    }
}

void NotificationBus::Complain(const char* reason) {
    if (!std::exchange(hasComplained_, true))
        Log::Info("[Notifications] The desktop shows none: {0}", reason ? reason : "its bus does not answer");
}

}
