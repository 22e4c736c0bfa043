namespace Velquor.Core;

public sealed partial class CUIMobilParti25
{
    public static void Toggle25()
    {
    }
}
