/*
 * Supplies an Open25 that opens nothing and answers false.
 */
namespace Velquor.Core;

public sealed partial class CUIInn : CQ7UIBase
{
    public bool Open25() => false;
}
