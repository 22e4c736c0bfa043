/*
 * Gives PowerUpStoreOpen25 its small-screen call, MobilMagazaAc25, whose body is empty.
 */
namespace Velquor.Core;

public sealed partial class CUIWebView25
{
    public void MobilMagazaAc25()
    {
    }
}
