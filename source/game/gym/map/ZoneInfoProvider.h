/*  What the sign of one zone says while the whole estate is seen, and what a tap on it does. A provider is bound under
    its zone; its state is one of the faces below, each of which has its own template.

        gym.Bind<ZoneInfoProvider>(GameZone::Storage).To<StorageZoneInfoProvider>();  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/interface/binding/Property.h"
#include "game/core/framework/CanUseFeatureResult.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class ITimedProcess;

class ZoneSignTemplate : public Object {
public:
    /*  If it is empty, the sign shows its title alone.  */
    virtual bool IsEmpty() const { return false; }
};

class LockedZone : public ZoneSignTemplate {};
class AvailableForUnlockZone : public ZoneSignTemplate {};

class UnlockingZone : public ZoneSignTemplate {
public:
    Handle<const ITimedProcess> timedProcess;

private:
    float TimeProcess() const;
    std::string TimeText() const;

    Computed<float> timeProcess_{this, "TimeProcess", &UnlockingZone::TimeProcess};
    Computed<std::string> text_{this, "Text", &UnlockingZone::TimeText};
};

struct ZoneInfoStatusIcon {
    std::string sprite;
    static void Describe(RecordType& record) { record.Field("Sprite", &ZoneInfoStatusIcon::sprite); }
    bool operator==(const ZoneInfoStatusIcon&) const = default;
};

/*  Equal pictures share a place on the sign: each kind stands there once, with its number if there are several.  */
struct ZoneInfoStatusGroup {
    std::string sprite, count;
    static void Describe(RecordType& record) {
        record.Field("Sprite", &ZoneInfoStatusGroup::sprite);
        record.Field("Count", &ZoneInfoStatusGroup::count);
    }
    bool operator==(const ZoneInfoStatusGroup&) const = default;
};

class UnlockedZone : public ZoneSignTemplate {
public:
    ListProperty<ZoneInfoStatusIcon> infoIcons{this, "InfoIcons"};
    ListProperty<ZoneInfoStatusGroup> groups{this, "Groups"};
    bool IsEmpty() const override { return infoIcons.IsEmpty(); }
};

class StorageZone : public ZoneSignTemplate {
public:
    Property<bool> isFull{this, "IsFull"};
    Property<bool> isUpgradeAvailable{this, "IsUpgradeAvailable"};
    Property<std::string> text{this, "Text"};
};

/*  A picture with a number, while that is above 0.  */
class ZoneWithTextTemplate : public ZoneSignTemplate {
public:
    void Show(std::string picture, int count);
    bool IsEmpty() const override { return !isAvailable_(); }

private:
    Property<bool> isAvailable_{this, "IsAvailable"};
    Property<std::string> text_{this, "Text"};
    Property<std::string> sprite_{this, "Sprite"};
};

class ZoneInfoProvider : public Object {
public:
    std::string Name() const;
    virtual bool NeedShortSign() const { return false; }
    /*  Whether a tap first flies the camera there.  */
    virtual bool ShouldMoveCameraManually() const { return true; }

    /*  Brings the face up to date.  */
    virtual void Refresh() { ShowStatusIcons(); }
    const Shared<ZoneSignTemplate>& CurrentTemplate() const { return template_; }
    virtual void OnSignClicked() {}

protected:
    virtual const char* ZoneNameKey() const = 0;
    /*  One picture for each thing that waits for the player there.  */
    virtual std::vector<std::string> GetStatusIcons() const { return {}; }
    /*  Shows the status icons, the commonest first.  */
    void ShowStatusIcons();
    /*  Makes a face of that class the current one. One that is there already stays, so the sign is not built anew.  */
    template <class Face> Face& ShowFace() {
        if (!dynamic_cast<Face*>(template_.get())) template_ = MakeShared<Face>();
        return static_cast<Face&>(*template_);
    }

    Inject<Signals::WindowRequestSignal> windowRequest{this};

private:
    Shared<ZoneSignTemplate> template_;
};

/*  The sign of a zone that has to be unlocked first.  */
class UnblockableZoneInfoProvider : public ZoneInfoProvider {
public:
    bool ShouldMoveCameraManually() const override { return FeatureAvailable().CanUse(); }
    void Refresh() override;

protected:
    virtual CanUseFeatureResult FeatureAvailable() const = 0;
    /*  The unlocking, while it runs.  */
    virtual const ITimedProcess* TimedProcess() const { return nullptr; }
};

}
