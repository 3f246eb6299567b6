#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Bounds.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/core/Ref.h"

namespace engine {
class Camera;
class Image;
class JavaObject;
class Mesh;
class RectTransform;
class SceneObject;
class Texture;
class Transform;
}  // namespace engine

namespace ZOR {

class ZORCard;
enum class ZORCardRank : int32_t;
enum class ZORCardSuit : int32_t;
enum class ZORCardSuitColor : int32_t;
enum class ZORPlatform : int32_t;

// Where the first week of a year begins.
enum class CalendarWeekRule : int32_t { FirstDay = 0, FirstFullWeek = 1, FirstFourDayWeek = 2 };

// Small operations that many areas share. What the engine has (percent-encoding, XML, culture, digests of bytes) is
// used from there.
class ZORUtil {
 public:
  // --- Dates: ZORUtil_Dates.cpp ---

  static constexpr int32_t NUM_SECONDS_IN_DAY = 86400;
  static constexpr int32_t NUM_MINUTES_IN_DAY = 1440;
  static constexpr int32_t NUM_HOURS_IN_DAY = 24;

  static int32_t GetNumberOfDaysFromSeconds(int32_t argSeconds, bool argRoundToNearestInt = true);
  // "0:59", "59:59", "25:01:01".
  static std::string GetUserFriendlyTimeString(int32_t secondsCount);
  // In the language's short form.
  static std::string GetCultureAppropriateDateTimeString(engine::DateTime date);

  // In local time, to the millisecond.
  static engine::DateTime DateFromUnixTimestamp(double timestamp);
  static engine::DateTime DateFromJavaTimestamp(int64_t millisTimestamp);
  static engine::DateTime DateFromTimeIntervalSinceReferenceDate(double timestamp);  // seconds since 2001
  // The earliest date for an empty text and, with a logged error, for what is no date.
  static engine::DateTime DateFromMonthDayYearString(std::string_view dateString, char splitChar = '/');

  // 20240305 is 5 March 2024. Throws std::out_of_range when there is no such date.
  static int32_t ConvertDateToInt(engine::DateTime date);
  static engine::DateTime ConvertIntToDate(int32_t compactDate);

  // Calendar months from one to the other, never negative.
  static int32_t GetMonthDifference(engine::DateTime date1, engine::DateTime date2);
  static engine::DateTime GetFirstDayOfMonth(engine::DateTime date);
  static engine::DateTime GetLastDayOfMonth(engine::DateTime date);
  static engine::DateTime GetFirstDayOfYear(engine::DateTime date);
  static engine::DateTime GetLastDayOfYear(engine::DateTime date);

  // Always later: a Wednesday from a Wednesday is that of next week.
  static engine::DateTime FindNextDayAfterDate(engine::DateTime startingDate, engine::DayOfWeek targetDayOfWeek);
  static engine::DateTime FindNextDayAfterToday(engine::DayOfWeek targetDayOfWeek);
  static engine::DayOfWeek GetDayOfWeekBefore(engine::DayOfWeek dayOfWeek);

  // From 1. The first days of January may belong to the last week of the year before; the last days of December never
  // belong to week 1.
  static int32_t GetWeekOfYear(engine::DateTime date, CalendarWeekRule calendarWeekRule,
                               engine::DayOfWeek firstDayOfWeek);
  static int32_t GetTotalNumberOfWeeksInYear(int32_t year, CalendarWeekRule calendarWeekRule,
                                             engine::DayOfWeek firstDayOfWeek);
  // A Sunday; for week 1 the first one after 1 January.
  static engine::DateTime GetStartDateForWeekOfYear(int32_t weekNumber, int32_t year);

  // --- Digests, signatures, tokens: ZORUtil_Digests.cpp ---

  // 32 lower-case digits. Every character outside ASCII counts as "?".
  static std::string CalcMD5(std::string_view text);
  // Of the file's bytes. Empty when there is no such file; throws when it can't be read.
  static std::string CalcMD5FromFile(const std::string& argFilepath);

  // Signs the parameters of a request, in the order of their names. Each service has its own way and salt.
  enum class SignedText : uint8_t { KeysAndValues, ValuesOnly };
  static std::string CalcServerSignatureFromDictionary(const engine::Dictionary<std::string, std::string>& dict,
                                                       SignedText signedText = SignedText::KeysAndValues,
                                                       std::string_view salt = {});

  static std::string Base64UrlEncode(std::string_view input);
  // What a JSON web token says, unverified. An empty object, and a logged error, for what is no token; null when it
  // holds something else than an object.
  static engine::Json GetJsonWebTokenPayloadDictionary(std::string_view argJsonWebToken);
  // An unsigned token, for trying a server out.
  static std::string GenerateRandomJwt(const std::string& email);

  // --- Lists as texts, JSON: ZORUtil_Texts.cpp ---

  // Between the parts of a saved text that holds lists of lists, from the innermost out.
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL1 = '\x1F';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL2 = '\x1E';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL3 = '\x1D';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL4 = '\x1C';
  static constexpr char SEPARATOR_CHAR = '\x02';
  static constexpr char TRUE_CHAR = 't';
  static constexpr char FALSE_CHAR = 'f';

  // Short lists, each saved as one text. Reading never fails: a part that is no number reads as 0.
  static std::string SerializeIntArrayToString(std::span<const int32_t> argDataArray);
  static std::vector<int32_t> DeserializeStringToIntArray(std::string_view argData);
  static std::string SerializeBoolArrayToString(const std::vector<bool>& argDataArray);
  static std::vector<bool> DeserializeStringToBoolArray(std::string_view argData);
  // Empty texts in it are lost.
  static std::string SerializeStringArrayToSingleString(std::span<const std::string> argDataArray, char argSeparator);
  static std::vector<std::string> DeserializeStringToStringArray(std::string_view argData, char argSeparator);
  static std::vector<int64_t> ParseListOfLongsFromString(std::string_view dataString, char delimiter = ' ');
  // Groups of that many numbers. None when the last one isn't full.
  static std::vector<std::vector<int32_t>> ParseListOfIntArraysFromString(std::string_view dataString,
                                                                          int32_t expectedArraySize,
                                                                          char delimiter = ' ');

  // Reads an object of a server's configuration by name and type. Without a default, what is missing or of another type
  // throws, and the message names the key.
  class JSonObjectDictionary {
   public:
    explicit JSonObjectDictionary(engine::Json object = engine::Json::Object()) : _object(std::move(object)) {}
    const engine::Json& object() const { return _object; }

    int32_t TryGetInt(std::string_view key, std::optional<int32_t> defaultValue = {}) const;
    bool TryGetBool(std::string_view key, std::optional<bool> defaultValue = {}) const;
    std::string TryGetString(std::string_view key, std::optional<std::string> defaultValue = {}) const;
    engine::DateTime TryGetDate(std::string_view key, std::optional<engine::DateTime> defaultValue = {}) const;
    std::vector<int32_t> TryGetListOfInt(std::string_view key,
                                         std::optional<std::vector<int32_t>> defaultValue = {}) const;
    JSonObjectDictionary TryGetObjectDictionary(std::string_view key,
                                                std::optional<JSonObjectDictionary> defaultValue = {}) const;
    std::vector<JSonObjectDictionary> TryGetListOfDictionary(
        std::string_view key, std::optional<std::vector<JSonObjectDictionary>> defaultValue = {}) const;

   private:
    engine::Json _object;
  };
  // None when the text is no JSON object.
  static std::optional<JSonObjectDictionary> DeserializeJSonStringToDictionary(std::string_view argData);

  // The value of a query parameter as it stands in the address; empty when it has none.
  static std::string GetUrlParamByName(std::string_view paramName, std::string_view url);

  // --- Cards as numbers, random cards: ZORUtil_Cards.cpp ---

  static constexpr int32_t MAP_MULTI_DECK_INCREMENT = 100;

  struct RankAndSuit {
    ZORCardRank rank;
    ZORCardSuit suit;
    int32_t deck = 0;
  };
  // 1 for the ace of spades to 52 for the king of hearts; a further deck adds 100.
  static int32_t MapRankSuitToNumber(ZORCardRank rank, ZORCardSuit suit);
  static int32_t MapCardToNumber(const engine::Ref<ZORCard>& argCard);  // -1 for none
  static RankAndSuit GetRankSuitFromMappedNumber(int32_t argNum);
  static int32_t MapRankSuitDeckToNumber(ZORCardRank rank, ZORCardSuit suit, int32_t deck);
  static RankAndSuit GetRankSuitDeckFromMappedNumber(int32_t argFullNumber);

  static ZORCardSuit GetRandomCardSuit();
  static std::vector<ZORCardSuit> GetValidCardSuits();
  static std::vector<ZORCardSuit> GetRandomizedCardSuit();
  static ZORCardSuit GetRandomCardSuitByColor(ZORCardSuitColor argSuitColor);
  static ZORCardRank GetRandomCardRank(int32_t argMin = 1, int32_t argMax = 13);
  static ZORCardSuitColor GetRandomCardSuitColor();

  // --- App, device, country, other apps: ZORUtil_Device.cpp ---
  // Most of it asks the phone; what that throws (engine::JavaError) reaches the caller unless it says otherwise.

  static constexpr const char* ZOR_ANDROID_NATIVE_UTILS_CLASS = "com.kestrine.zavnativeandroidutils.ZORUtils";

  static std::string versionFull();
  static int32_t AndroidGetVersionCode();
  static ZORPlatform GetCompiledPlatform();

  static std::string GetAndroidID();
  static std::string GetAndroidDeviceType();
  static std::string GetAndroidDeviceModel();
  static int32_t GetAndroidSDKVersionInt();
  static std::string GetDeviceOSVersion();
  static std::string GetCPUArchitecture();
  static int32_t GetDeviceRAMSize();  // megabytes
  static std::string GetGraphicsDeviceType();
  static bool IsAndroidGoDevice();
  static bool IsRunningOnChromeOS();
  static bool IsAndroidSoftNavigationBar();
  // Players who switch this on lose every game that goes to the background.
  static bool IsDontKeepActivitiesEnabled();
  static std::string GetAndroidWindowInsets();
  static std::string GetUserAgentString();
  static bool IsInternetAvailable();

  // Two letters, or empty. By default the event service is asked first, which goes by the address of the device.
  static std::string GetCountryCode(bool argUseLocaleOnly = false);
  static std::string GetLocaleLanguageCode();
  // Where the consent rules of the European Union or like ones hold. The default counts when the country isn't known.
  static bool IsCountryInEU(bool argUseLocaleOnly = false, bool argDefaultReturn = true);
  static bool IsCountryUS(bool argUseLocaleOnly = false, bool argDefaultReturn = true);
  static bool IsCountryJapan();

  // The advertising id, or "hidden" for players who limited tracking.
  static std::string GetDeviceId();
  static std::string GetTreasureId();

  // Where the app keeps its files.
  static std::string GetPersistentDataPath();
  static std::string GetAndroidExternalFilesDirectory();  // empty, and logged, when there is none

  // Preferences and databases of an earlier native version of the app; see ZORAndroidSharedPreferencesReader.
  static engine::JavaObject GetAndroidSharedPreferences(const std::string& preferencesName);
  static std::string GetAndroidSharedPreferencesStringSanitized(const std::string& preferencesName,
                                                                const std::string& keyName,
                                                                const std::string& defaultValue = {});
  static void ClearAndroidSharedPreferences(const std::string& preferencesName);
  static void ClearAndroidDefaultSharedPreferences();
  static void SetAndroidDefaultSharedPreferencesString(const std::string& keyName, const std::string& keyValue);
  static std::vector<std::vector<int32_t>> GetAndroidDatabaseQueryData(const std::string& databaseName,
                                                                       const std::string& queryString,
                                                                       int32_t expectedColumnCount);
  static void DeleteAndroidDatabase(const std::string& databaseName);

  static void AndroidMoveTaskToBack();
  static void AndroidCreateProcessKiller(int32_t timeInSeconds, bool enableLogging);
  static void OpenAppSettingsPage();
  static void OpenAppNotificationsPage();
  static void OpenAndroidDeveloperOptionsScreen();
  static bool HasAndroidPermission(const std::string& argPermission);
  static bool ShouldAskForAndroidPermission(const std::string& argPermission);
  static std::string GetLaunchUrl();

  // False for a failure, too.
  static bool ApplicationInstalled(const std::string& gameIdentifier);
  static bool LaunchAndroidAppFromBundleId(const std::string& argBundleId);
  static std::string GetAppStoreLaunchUrlFormatString();
  // Tells an advertiser that its link was used.
  static void TriggerAttributionLink(std::string argLink);

  // How texts travel to and from the phone's side. None, and a logged error, for what can't be read.
  static std::string EncodeStringForAndroidJava(std::string_view argStringToEncode);
  static std::optional<std::string> DecodeStringFromAndroidJava(std::string_view argStringToDecode);

  // --- Support: ZORUtil_Support.cpp ---

  // What customer support has to know of the device.
  static std::string GetGeneralCustomerSupportInfo();
  static std::string GetGeneralCustomerSupportEmailInfo();
  static std::string EscapeStringForEmail(std::string_view text);
  static void OpenEmail(const std::string& address, const std::string& subject, const std::string& body);
  // Fills the places of an address such as "[appVersion]" or "[deviceModel]".
  static void ReplaceStringBuilderDataParameters(std::string& originalString);

  // --- Screen, safe area, meshes, geometry: ZORUtil_Screen.cpp ---

  static float GetScreenDPI();
  static float GetScreenVectorLengthInches(float screenX, float screenY);
  static float GetScreenDiagonal();     // inches
  static float GetScreenAspectRatio();  // the longer side by the shorter
  static bool IsDeviceTablet();

  // What notches and rounded corners leave free: in pixels, around its middle in the game's world, and in canvas units.
  static engine::Rect GetSafeAreaRect();
  static engine::Rect GetSafeAreaInWorldSpace();
  static engine::Rect GetSafeAreaInUISpace();
  static bool DeviceHasSafeArea();
  // For a rectangle that stretches over the whole canvas.
  static void UpdateFullscreenRectTransformToSafeAreaSize(engine::RectTransform& argRectTransform);

  // A quad of two triangles around its origin. Its corners: lower left, upper left, lower right, upper right.
  static constexpr engine::Rect DEFAULT_UV_RECT{0.0f, 0.0f, 1.0f, 1.0f};
  static std::shared_ptr<engine::Mesh> CreateSimpleQuadMesh(float width = 1.0f, float height = 1.0f);
  static void CreateSimpleQuadMesh(engine::Mesh& argMesh, float width, float height,
                                   const engine::Rect& argCoordinates);
  // Without its bones and further texture coordinates.
  static std::shared_ptr<engine::Mesh> DuplicateMesh(const engine::Mesh& original);
  static void SetQuadMeshSize(engine::Mesh& argMesh, float argWidth, float argHeight);
  // The sets count 0, 2, 3, 4.
  static void SetQuadMeshUVs(engine::Mesh& argMesh, const engine::Rect& argCoordinates, int32_t uvIndex = 0);
  static void SetVertexColor(engine::Mesh& argMesh, const engine::Color& argColor);

  static void ExpandRectToContainRect(engine::Rect& rectA, const engine::Rect& rectB);
  static engine::Rect CreateRectWithSizeAndCenter(glm::vec2 size, glm::vec2 center);
  static float DistPointRect(glm::vec2 point, const engine::Rect& rect);  // 0 inside
  // The edges are outside.
  static bool IsPointInsideRect(glm::vec2 p, float minX, float maxX, float minY, float maxY);
  static bool Approximately(float argNumA, float argNumB, float argEpsilon = 0.0001f);
  static bool Approximately(glm::vec3 argVecA, glm::vec3 argVecB, float argEpsilon = 0.0001f);

  // From one range to another. An empty first range gives the start of the second.
  static float TranslateRange(float argValue, float fromMin, float fromMax, float toMin, float toMax);
  static float InverseLerpUnclamped(float a, float b, float value);
  static float MapValueUnclamped(float x, float inA, float inB, float outA, float outB);
  static float MapValueClamped(float x, float inA, float inB, float outA, float outB);

  // Degrees, and the distance from which a camera sees a plane of that height exactly.
  static float CalculateCameraVerticalFieldOfView(float distance, float planeHeight);
  static float CalculateCameraDistance(float vFov, float planeHeight);

  enum class ZORImageFormats : int32_t { JPG = 0, PNG = 1, EXR = 2 };
  // With the extension of the format. False, and a logged error, when it fails.
  static bool SaveOutImage(const std::string& argImagePath, ZORImageFormats argFormat, engine::Texture& argImageToSave);
  static bool TakeScreenshot(const std::string& argFileName, int32_t argSuperSize = 1);
  static bool TakeScreenshot(engine::Camera& argScreenshotCamera, const std::string& argFileName);
  // What an image really shows, with its aspect kept.
  static glm::vec2 GetDisplayedSize(const engine::Image& argImage);

  // "Menu/Buttons/Play".
  static std::string GetFullPath(const engine::Transform& argTransform);
  static void SetObjectsActive(const std::vector<engine::Ref<engine::SceneObject>>& argObjects, bool argIsActive);
  static void SetActiveAndInactiveObjects(const std::vector<engine::Ref<engine::SceneObject>>& argToActivateObjects,
                                          const std::vector<engine::Ref<engine::SceneObject>>& argToDeactivateObjects,
                                          bool argIsActive);
  static engine::Color GetRandomColor(float argMinVal = 0.0f, float argMaxVal = 1.0f);
  template <engine::NamedEnum E>
  static E GetRandomEnumValue() {
    constexpr auto kNames = NamesOf(E{});
    return kNames[static_cast<size_t>(engine::Random::General().Next(0, static_cast<int32_t>(kNames.size())))].value;
  }

  // --- Shapes drawn by a finger: ZORUtil_Shapes.cpp ---

  // Corners of a path, its ends included: where its direction turns by the angle within a window, a part of its length.
  static std::vector<glm::vec3> FindShapeVertices(const std::vector<glm::vec3>& shapePoints,
                                                  float minAngleDegreesToBeConsideredVertex,
                                                  int32_t numLineSegmentsToDivideInto, float findVertexWindowSizeRatio);
  // Of the first five corners. A star is drawn in one stroke from any corner, a W from its upper left.
  static bool IsShapeA5PointedStar(const std::vector<glm::vec3>& points);
  static bool IsShapeAW(const std::vector<glm::vec3>& points);

  static glm::vec3 FindMidpointOfPoints(const std::vector<glm::vec3>& list);
  static float GetTotalLengthOfAllLineSegments(const std::vector<glm::vec3>& lineSegments);
  // A point of the path and the direction there.
  static engine::Ray GetRayAtDistanceAlongLineSegments(const std::vector<glm::vec3>& lineSegments, float distance);
  // The one that lies most exactly to the lower left; -1 for none.
  static int32_t FindBottomLeftMostVertexIndex(const std::vector<glm::vec3>& vertices, glm::vec3 midPoint);
};

}  // namespace ZOR
