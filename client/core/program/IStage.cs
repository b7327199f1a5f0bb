namespace Kestrune.Client;

/// <summary>One of the client's two modes: the login or the game.</summary>
public interface IStage
{
    string Name();
    void Enter();
    void Update();
    void FixedUpdate();
    void Exit();
}
