#include "app/ZORUserTrackingPopup.h"

namespace ZOR {

namespace {

constexpr const char* USER_TRACKING_PRE_POPUP_SHOWN_KEY = "UserTrackingPrePopupShown";

}  // namespace

void ZORUserTrackingPopup::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(USER_TRACKING_PRE_POPUP_SHOWN_KEY, hasShownPopup);
}

void ZORUserTrackingPopup::LoadMyData(ZAVIStorageReader& reader) {
  hasShownPopup = reader.GetBool(USER_TRACKING_PRE_POPUP_SHOWN_KEY, false);
}

}  // namespace ZOR
