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

// Some days on which the game offers more than usual. All about them comes from remote parameters, once a start, and
// each stage is announced once. The kinds differ in what they offer and in what they say of it.
class ZORAnnouncedEvent : public engine::Object, public virtual ZAVISaveable {
 public:
  using Status = ZORAnnouncedEventStatus;

  // The server's.
  static engine::DateTime currentDate();

  void DoFirstUpdate();
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 protected:
  // The names under which a kind is logged, set up remotely, saved and reported.
  struct Names {
    const char* plural;                    // in the log
    const char* parameters;                // what its remote parameters begin with
    const char* savedID;                   // the key of the event that was seen last
    const char* savedDue;                  // what the keys of its announcements begin with
    std::array<const char*, 3> analytics;  // by the stage
  };
  explicit ZORAnnouncedEvent(const Names& argNames) : names(argNames) {}

  void SetStatus(engine::DateTime argDate);
  Status status() const { return _status; }
  // Needs the server's time, so that players can't start the event by setting their clock.
  bool IsRunning() const;
  // Whether the stage still has to be announced.
  bool CanShowMessage(Status argStatus) const;
  void ShowMessage(Status argStatus, const std::string& argTitle);
  std::string GetMessageTitle(Status argStatus) const;
  std::string GetDateStartString() const;

  std::string Parameter(const char* name) const { return names.parameters + std::string(name); }
  // Reads the remote parameters that only this kind has.
  virtual void ReadMoreParameters() = 0;
  virtual std::string GetMainText(Status argStatus) const = 0;
  virtual std::string GetImage(int32_t argImageID) const = 0;
  virtual void AddButtons(ZORMessageBoxController&, Status) const {}

 private:
  // What is announced in one stage.
  struct Message {
    std::string title;
    bool isDue = false;
  };

  const Names names;
  std::string eventID;  // the event that the messages belong to
  std::array<Message, 3> messages;
  engine::DateTime startDate;
  engine::DateTime endDate;  // its last day
  int32_t imageID = 1;
  int32_t startDateWarning = 1;  // days before the start from which it is announced
  Status _status = Status::Inactive;
};

}  // namespace ZOR
