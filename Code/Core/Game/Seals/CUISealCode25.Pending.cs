/*
 * Reports no verified code and a closed panel; opening and closing do nothing.
 */
namespace Velquor.Core;

public sealed partial class CUISealCode25
{
    public static string? VerifiedCode => null;

    public static bool Acik25 => false;

    public static void Open25()
    {
    }

    public static void Kapat25()
    {
    }
}
