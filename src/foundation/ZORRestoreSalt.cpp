#include "foundation/ZORRestoreSalt.h"

#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr std::string_view kKey = QUARROW_RESTORE_KEY;

}  // namespace

bool ZORRestoreSalt::IsHashRight(std::string_view argCode, std::string_view argHash) const {
  return !kKey.empty() && argHash == CalcHash(argCode);
}

bool ZORRestoreSalt::Accepts(std::string_view argCode, std::string_view argHash, std::string_view argRefusal) const {
  const bool isRight = IsHashRight(argCode, argHash);
  if (!isRight) ZORLogger::LogErrorFormat(argRefusal, argCode);
  return isRight;
}

std::string ZORRestoreSalt::CalcHash(std::string_view argCode) const {
  const std::string salt = ZORUtil::CalcMD5(std::string(kKey).append(feature)).substr(0, length);
  return ZORUtil::CalcMD5(std::string(argCode) + salt);
}

}  // namespace ZOR
