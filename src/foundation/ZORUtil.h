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

// Which week counts as the first week of a year.
enum class CalendarWeekRule : int32_t { FirstDay = 0, FirstFullWeek = 1, FirstFourDayWeek = 2 };

// Small operations that many areas share. Use the engine directly for percent-encoding, XML, cultures and digests of
// bytes.
class ZORUtil {
 public:
  // --- Dates: ZORUtil_Dates.cpp ---

  static constexpr int32_t NUM_SECONDS_IN_DAY = 86400;
  static constexpr int32_t NUM_MINUTES_IN_DAY = 1440;
  static constexpr int32_t NUM_HOURS_IN_DAY = 24;

  static int32_t GetNumberOfDaysFromSeconds(int32_t argSeconds, bool argRoundToNearestInt = true);
  // "0:59", "59:59", "25:01:01".
  static std::string GetUserFriendlyTimeString(int32_t secondsCount);
  // In the short date format of the player's language.
  static std::string GetCultureAppropriateDateTimeString(engine::DateTime date);

  // Converts a timestamp to local time, to the millisecond.
  static engine::DateTime DateFromUnixTimestamp(double timestamp);
  static engine::DateTime DateFromJavaTimestamp(int64_t millisTimestamp);
  static engine::DateTime DateFromTimeIntervalSinceReferenceDate(double timestamp);  // seconds since the start of 2001
  // The earliest possible date when the text is empty or holds no valid date. An invalid date is also logged.
  static engine::DateTime DateFromMonthDayYearString(std::string_view dateString, char splitChar = '/');

  // Dates as numbers: 20240305 is 5 March 2024. ConvertIntToDate throws std::out_of_range when there is no such date.
  static int32_t ConvertDateToInt(engine::DateTime date);
  static engine::DateTime ConvertIntToDate(int32_t compactDate);

  // The number of calendar months between two dates, never negative.
  static int32_t GetMonthDifference(engine::DateTime date1, engine::DateTime date2);
  static engine::DateTime GetFirstDayOfMonth(engine::DateTime date);
  static engine::DateTime GetLastDayOfMonth(engine::DateTime date);
  static engine::DateTime GetFirstDayOfYear(engine::DateTime date);
  static engine::DateTime GetLastDayOfYear(engine::DateTime date);

  // Always a later day: the next Wednesday after a Wednesday is a week later.
  static engine::DateTime FindNextDayAfterDate(engine::DateTime startingDate, engine::DayOfWeek targetDayOfWeek);
  static engine::DateTime FindNextDayAfterToday(engine::DayOfWeek targetDayOfWeek);
  static engine::DayOfWeek GetDayOfWeekBefore(engine::DayOfWeek dayOfWeek);

  // Weeks count from 1. The first days of January can belong to the last week of the year before, but the last days of
  // December never belong to week 1.
  static int32_t GetWeekOfYear(engine::DateTime date, CalendarWeekRule calendarWeekRule,
                               engine::DayOfWeek firstDayOfWeek);
  static int32_t GetTotalNumberOfWeeksInYear(int32_t year, CalendarWeekRule calendarWeekRule,
                                             engine::DayOfWeek firstDayOfWeek);
  // The Sunday on which a week begins. Week 1 begins on the first Sunday after 1 January.
  static engine::DateTime GetStartDateForWeekOfYear(int32_t weekNumber, int32_t year);

  // --- Digests, signatures, tokens: ZORUtil_Digests.cpp ---

  // 32 hexadecimal digits in lower case. Every character outside ASCII is treated as "?".
  static std::string CalcMD5(std::string_view text);
  // The digest of a file's bytes. Empty when there is no such file; throws when the file can't be read.
  static std::string CalcMD5FromFile(const std::string& argFilepath);

  // Signs the parameters of a request, sorted by name. `signedText` and `salt` are different for each server.
  enum class SignedText : uint8_t { KeysAndValues, ValuesOnly };
  static std::string CalcServerSignatureFromDictionary(const engine::Dictionary<std::string, std::string>& dict,
                                                       SignedText signedText = SignedText::KeysAndValues,
                                                       std::string_view salt = {});

  static std::string Base64UrlEncode(std::string_view input);
  // The content of a JSON web token, whose signature isn't tested. An invalid token is logged and gives an empty
  // object. When the content is valid JSON but no object, the result is null.
  static engine::Json GetJsonWebTokenPayloadDictionary(std::string_view argJsonWebToken);
  // A token without a valid signature, for trying out a server.
  static std::string GenerateRandomJwt(const std::string& email);

  // --- Lists as texts, JSON: ZORUtil_Texts.cpp ---

  // Separators for texts that hold lists of lists. Level 1 separates the elements of the innermost lists.
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL1 = '\x1F';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL2 = '\x1E';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL3 = '\x1D';
  static constexpr char STRING_DATA_SEPARATOR_CHAR_LEVEL4 = '\x1C';
  static constexpr char SEPARATOR_CHAR = '\x02';
  static constexpr char TRUE_CHAR = 't';
  static constexpr char FALSE_CHAR = 'f';

  // Save a short list as a single text. Reading never fails: a part that is no number becomes 0.
  static std::string SerializeIntArrayToString(std::span<const int32_t> argDataArray);
  static std::vector<int32_t> DeserializeStringToIntArray(std::string_view argData);
  static std::string SerializeBoolArrayToString(const std::vector<bool>& argDataArray);
  static std::vector<bool> DeserializeStringToBoolArray(std::string_view argData);
  // Empty texts in the list are lost.
  static std::string SerializeStringArrayToSingleString(std::span<const std::string> argDataArray, char argSeparator);
  static std::vector<std::string> DeserializeStringToStringArray(std::string_view argData, char argSeparator);
  static std::vector<int64_t> ParseListOfLongsFromString(std::string_view dataString, char delimiter = ' ');
  // Reads numbers in groups of expectedArraySize. The result is empty when the last group is incomplete.
  static std::vector<std::vector<int32_t>> ParseListOfIntArraysFromString(std::string_view dataString,
                                                                          int32_t expectedArraySize,
                                                                          char delimiter = ' ');

  // Reads the values of a JSON object, such as a server's configuration. When a value is missing or of another type,
  // the functions return the default, or throw if there is none.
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
  // Nothing when the text is no JSON object.
  static std::optional<JSonObjectDictionary> DeserializeJSonStringToDictionary(std::string_view argData);

  // The value of a query parameter, not decoded. Empty when the address doesn't have the parameter.
  static std::string GetUrlParamByName(std::string_view paramName, std::string_view url);

  // --- Cards as numbers, random cards: ZORUtil_Cards.cpp ---

  static constexpr int32_t MAP_MULTI_DECK_INCREMENT = 100;

  struct RankAndSuit {
    ZORCardRank rank;
    ZORCardSuit suit;
    int32_t deck = 0;
  };
  // 1 for the ace of spades to 52 for the king of hearts. Each further deck adds 100.
  static int32_t MapRankSuitToNumber(ZORCardRank rank, ZORCardSuit suit);
  static int32_t MapCardToNumber(const engine::Ref<ZORCard>& argCard);  // -1 without a card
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
  // Most of these functions ask the phone and throw engine::JavaError when that fails.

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
  static int32_t GetDeviceRAMSize();  // in megabytes
  static std::string GetGraphicsDeviceType();
  static bool IsAndroidGoDevice();
  static bool IsRunningOnChromeOS();
  static bool IsAndroidSoftNavigationBar();
  // Whether the phone ends every app as soon as it goes to the background.
  static bool IsDontKeepActivitiesEnabled();
  static std::string GetAndroidWindowInsets();
  static std::string GetUserAgentString();
  static bool IsInternetAvailable();

  // A code of two letters, or empty. The event service finds the country by the device's internet address. If the
  // service doesn't know the country, or argUseLocaleOnly is true, the phone is asked instead.
  static std::string GetCountryCode(bool argUseLocaleOnly = false);
  static std::string GetLocaleLanguageCode();
  // Whether the country has the consent rules of the European Union or similar ones. argDefaultReturn is returned when
  // the country isn't known.
  static bool IsCountryInEU(bool argUseLocaleOnly = false, bool argDefaultReturn = true);
  static bool IsCountryUS(bool argUseLocaleOnly = false, bool argDefaultReturn = true);
  static bool IsCountryJapan();

  // The advertising id, or "hidden" for players who limited tracking.
  static std::string GetDeviceId();
  static std::string GetTreasureId();

  // The folder in which the app keeps its files.
  static std::string GetPersistentDataPath();
  static std::string GetAndroidExternalFilesDirectory();  // empty when there is none

  // Read and clear what an earlier native version of the app saved on the phone; see ZORAndroidSharedPreferencesReader.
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

  // Returns false if the app isn't installed, or if the phone can't answer.
  static bool ApplicationInstalled(const std::string& gameIdentifier);
  static bool LaunchAndroidAppFromBundleId(const std::string& argBundleId);
  static std::string GetAppStoreLaunchUrlFormatString();
  // Requests an advertiser's link, which tells the advertiser that the player has tapped the ad.
  static void TriggerAttributionLink(std::string argLink);

  // Texts are exchanged with the phone's plug-ins as Base64. Decoding an invalid text gives nothing and logs an error.
  static std::string EncodeStringForAndroidJava(std::string_view argStringToEncode);
  static std::optional<std::string> DecodeStringFromAndroidJava(std::string_view argStringToDecode);

  // --- Support: ZORUtil_Support.cpp ---

  // The facts about the device that customer support needs.
  static std::string GetGeneralCustomerSupportInfo();
  static std::string GetGeneralCustomerSupportEmailInfo();
  static std::string EscapeStringForEmail(std::string_view text);
  static void OpenEmail(const std::string& address, const std::string& subject, const std::string& body);
  // Replaces placeholders such as "[appVersion]" or "[deviceModel]" in an address.
  static void ReplaceStringBuilderDataParameters(std::string& originalString);

  // --- Screen, safe area, meshes, geometry: ZORUtil_Screen.cpp ---

  static float GetScreenDPI();
  static float GetScreenVectorLengthInches(float screenX, float screenY);
  static float GetScreenDiagonal();     // in inches
  static float GetScreenAspectRatio();  // the longer side divided by the shorter one
  static bool IsDeviceTablet();

  // The part of the screen that notches and rounded corners leave free: in pixels, in units of the game's world, and in
  // canvas units.
  static engine::Rect GetSafeAreaRect();
  static engine::Rect GetSafeAreaInWorldSpace();
  static engine::Rect GetSafeAreaInUISpace();
  static bool DeviceHasSafeArea();
  // Fits a rectangle that stretches over the whole canvas into the safe area.
  static void UpdateFullscreenRectTransformToSafeAreaSize(engine::RectTransform& argRectTransform);

  // A rectangle of two triangles with its centre at the origin. Its corners are, in this order: lower left, upper left,
  // lower right, upper right.
  static constexpr engine::Rect DEFAULT_UV_RECT{0.0f, 0.0f, 1.0f, 1.0f};
  static std::shared_ptr<engine::Mesh> CreateSimpleQuadMesh(float width = 1.0f, float height = 1.0f);
  static void CreateSimpleQuadMesh(engine::Mesh& argMesh, float width, float height,
                                   const engine::Rect& argCoordinates);
  // Copies a mesh, but not its bones and not its second and further sets of texture coordinates.
  static std::shared_ptr<engine::Mesh> DuplicateMesh(const engine::Mesh& original);
  static void SetQuadMeshSize(engine::Mesh& argMesh, float argWidth, float argHeight);
  // `uvIndex` is 0, 2, 3 or 4; there is no set 1.
  static void SetQuadMeshUVs(engine::Mesh& argMesh, const engine::Rect& argCoordinates, int32_t uvIndex = 0);
  static void SetVertexColor(engine::Mesh& argMesh, const engine::Color& argColor);

  static void ExpandRectToContainRect(engine::Rect& rectA, const engine::Rect& rectB);
  static engine::Rect CreateRectWithSizeAndCenter(glm::vec2 size, glm::vec2 center);
  static float DistPointRect(glm::vec2 point, const engine::Rect& rect);  // 0 for a point inside the rectangle
  // A point on an edge counts as outside.
  static bool IsPointInsideRect(glm::vec2 p, float minX, float maxX, float minY, float maxY);
  static bool Approximately(float argNumA, float argNumB, float argEpsilon = 0.0001f);
  static bool Approximately(glm::vec3 argVecA, glm::vec3 argVecB, float argEpsilon = 0.0001f);

  // Converts a value from one range to another. When the first range is empty, the result is the start of the second.
  static float TranslateRange(float argValue, float fromMin, float fromMax, float toMin, float toMax);
  static float InverseLerpUnclamped(float a, float b, float value);
  static float MapValueUnclamped(float x, float inA, float inB, float outA, float outB);
  static float MapValueClamped(float x, float inA, float inB, float outA, float outB);

  // The field of view in degrees, or the distance, with which a camera sees exactly a plane of the given height.
  static float CalculateCameraVerticalFieldOfView(float distance, float planeHeight);
  static float CalculateCameraDistance(float vFov, float planeHeight);

  enum class ZORImageFormats : int32_t { JPG = 0, PNG = 1, EXR = 2 };
  // Saves an image in a file and adds the extension of the format to the path. Returns false and logs an error when
  // that fails.
  static bool SaveOutImage(const std::string& argImagePath, ZORImageFormats argFormat, engine::Texture& argImageToSave);
  static bool TakeScreenshot(const std::string& argFileName, int32_t argSuperSize = 1);
  static bool TakeScreenshot(engine::Camera& argScreenshotCamera, const std::string& argFileName);
  // The size of the picture that an image shows, which is smaller than the image when it keeps the picture's
  // proportions.
  static glm::vec2 GetDisplayedSize(const engine::Image& argImage);

  // The names of all parents and of the object itself: "Menu/Buttons/Play".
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

  // The corners of a drawn line, including its ends. A corner is where the line turns by at least the given angle
  // within a short window, whose length is a fraction of the line's length.
  static std::vector<glm::vec3> FindShapeVertices(const std::vector<glm::vec3>& shapePoints,
                                                  float minAngleDegreesToBeConsideredVertex,
                                                  int32_t numLineSegmentsToDivideInto, float findVertexWindowSizeRatio);
  // These two functions look at the first five corners of a drawn line. A star may begin at any corner, a W only at its
  // upper left.
  static bool IsShapeA5PointedStar(const std::vector<glm::vec3>& points);
  static bool IsShapeAW(const std::vector<glm::vec3>& points);

  static glm::vec3 FindMidpointOfPoints(const std::vector<glm::vec3>& list);
  static float GetTotalLengthOfAllLineSegments(const std::vector<glm::vec3>& lineSegments);
  // The point at a distance along the line, and the line's direction there.
  static engine::Ray GetRayAtDistanceAlongLineSegments(const std::vector<glm::vec3>& lineSegments, float distance);
  // The index of the corner that lies most exactly to the lower left of midPoint; -1 without corners.
  static int32_t FindBottomLeftMostVertexIndex(const std::vector<glm::vec3>& vertices, glm::vec3 midPoint);
};

}  // namespace ZOR
