using System.Globalization;
using System.Runtime.CompilerServices;

namespace Velquor.Tests;

/// <summary>Runs the whole suite under a culture whose numbers and letters differ from the invariant ones.</summary>
internal static class Culture
{
    [ModuleInitializer]
    internal static void Use()
    {
        var culture = CultureInfo.GetCultureInfo(Environment.GetEnvironmentVariable("TEST_CULTURE") ?? "tr-TR");
        CultureInfo.DefaultThreadCurrentCulture = culture;
        CultureInfo.DefaultThreadCurrentUICulture = culture;
        CultureInfo.CurrentCulture = culture;
        CultureInfo.CurrentUICulture = culture;
    }
}
