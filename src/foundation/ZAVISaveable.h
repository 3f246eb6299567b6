#pragma once

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

// Something that keeps values between runs of the game.
class ZAVISaveable {
 public:
  virtual ~ZAVISaveable() = default;

  virtual void SaveMyData(ZAVIStorageWriter& argWriter) = 0;
  // May run more than once in a session and must then give the same result.
  virtual void LoadMyData(ZAVIStorageReader& argReader) = 0;
};

}  // namespace ZOR
