/*
 * Gives the plug a Tick and a Render that do nothing, even for a null model.
 */
namespace Velquor.Core;

public sealed partial class CQ7FXPlug : CQ7BaseFileAccess
{
    public void Tick(CQ7Chr? model)
    {
    }

    public void Render()
    {
    }
}
