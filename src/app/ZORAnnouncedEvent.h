#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORMessageBoxController;

enum class ZORAnnouncedEventStatus : int32_t { Upcoming = 0, Active = 1, Ending = 2, Inactive = 3 };

// An event of some days during which the game offers more than usual. Remote parameters describe the event and are read
// at each start. Each stage of the event is announced once.
class ZORAnnouncedEvent : public engine::Object, public virtual ZAVISaveable {
 public:
  using Status = ZORAnnouncedEventStatus;

  // Today's date by the server's clock.
  static engine::DateTime currentDate();

  void DoFirstUpdate();
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 protected:
  // The names of one kind of event in the log, the remote parameters, the saved game and analytics.
  struct Names {
    const char* plural;                    // for the log
    const char* parameters;                // start of its remote parameters' names
    const char* savedID;                   // saved key of the latest event's id
    const char* savedDue;                  // start of the saved keys of its announcements
    std::array<const char*, 3> analytics;  // one event name for each stage
  };
  explicit ZORAnnouncedEvent(const Names& argNames) : names(argNames) {}

  void SetStatus(engine::DateTime argDate);
  Status status() const { return _status; }
  // False without the server's time, so that players can't start the event by changing their clock.
  bool IsRunning() const;
  // Whether the stage still has to be announced.
  bool CanShowMessage(Status argStatus) const;
  void ShowMessage(Status argStatus, const std::string& argTitle);
  std::string GetMessageTitle(Status argStatus) const;
  std::string GetDateStartString() const;

  std::string Parameter(const char* name) const { return names.parameters + std::string(name); }
  // Reads the remote parameters that only this kind of event has.
  virtual void ReadMoreParameters() = 0;
  virtual std::string GetMainText(Status argStatus) const = 0;
  virtual std::string GetImage(int32_t argImageID) const = 0;
  virtual void AddButtons(ZORMessageBoxController&, Status) const {}

 private:
  // The announcement of one stage.
  struct Message {
    std::string title;
    bool isDue = false;
  };

  const Names names;
  std::string eventID;  // the event that the messages belong to
  std::array<Message, 3> messages;
  engine::DateTime startDate;
  engine::DateTime endDate;  // the last day of the event
  int32_t imageID = 1;
  int32_t startDateWarning = 1;  // how many days before its start the event is announced
  Status _status = Status::Inactive;
};

}  // namespace ZOR
