/*
 * Answers each stone with false, which sends the callers on to the desktop's window.
 */
namespace Velquor.Core;

public sealed partial class CUIMobilMsOnay25
{
    public static bool Sor25(uint item) => false;
}
