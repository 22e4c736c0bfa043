namespace Ombra;

/// <summary>Drawing that is put between the stages of a camera.</summary>
public abstract class RenderPass
{
    public abstract void Run(PassContext context);
}
