#pragma once

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

// Something that keeps values between runs of the game.
class ZAVISaveable {
 public:
  virtual ~ZAVISaveable() = default;

  virtual void SaveMyData(ZAVIStorageWriter&) {}
  // May run more than once in a session and must then give the same result each time.
  virtual void LoadMyData(ZAVIStorageReader&) {}
};

}  // namespace ZOR
